namespace Lexaloo.Store;

/// <summary>One of the things that a player got; a tap says what it does.</summary>
public sealed class RewardContainerViewModel : ViewModelBase
{
    private const float SecondsBetween = 0.14f;

    private MysteryBoxNormalReward _reward = new("");
    private int _place;

    /// <summary>Each has its moment, one after the other.</summary>
    public bool HasArrived { get; private set; }

    public IAssetRef<object>? Icon => ModelRoot.RewardsUIManager.GetRewardIcon(_reward);

    /// <summary>All of it is the player's. Pieces have a picture of their own.</summary>
    public bool IsTileStyle => IsTile && ModelRoot.CustomTilesManager.IsTilesetOwned(_reward.ProductIdentifier);

    /// <summary>The tile shows the first one of its style's name.</summary>
    public string Letter => ItemName is { Length: > 0 } name ? name[..1].ToUpperInvariant() : "";

    public IAssetRef<Sprite>? TilesetAssetId => Look.Face;

    public Color? LetterLabelColor => Look.Letters;

    public Color? PointsLabelColor => Look.Letters;

    public string ItemName => ModelRoot.RewardsUIManager.GetRewardName(_reward);

    /// <summary>How many, or how long.</summary>
    public string? Quantity =>
        ShowInfinityIcon ? LocTimeUtils.SecondsAsFormattedString(_reward.GrantedCount, 2)
        : IsTileStyle || IsCosmetic && !(IsTile && _reward.GrantedCount > 1) ? ""
        : StringFormatUtility.FormatLong(_reward.GrantedCount);

    /// <summary>As many as the player likes, for a while.</summary>
    public bool ShowInfinityIcon => EconomyManager.IsProductTimedPowerup(_reward.ProductIdentifier);

    public string TooltipDescriptionKey =>
        IsTile && !IsTileStyle
            ? StoreManager.TilePiecesDescription
            : StoreManager.GetDescriptionKey(_reward.ProductIdentifier);

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;

    private TileStyleLook Look =>
        TileStyleLook.Of(ModelRoot.CustomTilesManager.GetStaticData(_reward.ProductIdentifier));

    private bool IsTile => EconomyManager.IsProductCustomTile(_reward.ProductIdentifier);

    private bool IsCosmetic =>
        ModelRoot.EconomyManager.GetCoinProductModel(_reward.ProductIdentifier) is { IsCosmetic: true };

    public void ShowTooltip()
    {
        TooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipState));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(Arrive());
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _reward, out _place))
            base.InitializeInternal(parent, data);
    }

    private IEnumerator<object?> Arrive()
    {
        yield return Wait.Seconds((_place + 1) * SecondsBetween);
        HasArrived = true;
        NotifyPropertyChanged(nameof(HasArrived));
    }
}
