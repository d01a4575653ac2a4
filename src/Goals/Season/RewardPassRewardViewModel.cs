namespace Lexaloo.Goals;

/// <summary>A prize beside the way. A tap takes it, or says what it is.</summary>
public sealed class RewardPassRewardViewModel : ViewModelBase
{
    private RewardsPassRewardModel? _reward;

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public bool IsFrame => _reward?.Type == CoinProductType.ProfileFrame;

    public bool IsTileStyle => _reward?.Type == CoinProductType.Tileset;

    /// <summary>It shows as it is.</summary>
    public bool IsPicture => !IsFrame && !IsTileStyle;

    public AssetRef<object>? ProfileFrame => IsFrame ? Icon : null;

    public bool HasProfileFrame => IsFrame;

    /// <summary>The tile shows the first one of its style's name.</summary>
    public string Letter => _reward?.Name is { Length: > 0 } name ? name[..1].ToUpperInvariant() : "";

    public IAssetRef<Sprite>? TilesetAssetId => Look.Face;

    public Color? LetterLabelColor => Look.Letters;

    public Color? PointsLabelColor => Look.Letters;

    public AssetRef<object>? Icon => IconAt(0);

    public AssetRef<object>? SecondIcon => IconAt(1);

    public AssetRef<object>? ThirdIcon => IconAt(2);

    public bool HasSecond => SecondIcon is not null;

    public bool HasThird => ThirdIcon is not null;

    /// <summary>The more there are, the smaller they show.</summary>
    public float IconSize =>
        HasThird ? 0.66f
        : HasSecond ? 0.84f
        : 1;

    /// <summary>The ground of a prize on the way.</summary>
    public AssetRef<object>? Card => ModelRoot.RewardsPassManager.Theme.GetPicture(IsVip ? "prize_gold" : "prize_free");

    /// <summary>Of several things each has its own.</summary>
    public string Quantity => !HasSecond && _reward is { Quantity: > 1 and var count } ? $"{count}" : "";

    /// <summary>Of the season, for everybody.</summary>
    public bool IsFirst => _reward is { Level: 0, IsVip: false };

    /// <summary>Tells a new player how he gets more like this.</summary>
    public TooltipData SimpleTooltipState { get; private set; } = TooltipData.Hide;

    public bool IsVip => _reward is { IsVip: true };

    public RewardsPassRewardState State
    {
        get
        {
            if (_reward is null)
                return RewardsPassRewardState.Locked;
            var state = ModelRoot.RewardsPassManager.GetState(_reward);
            // What a new level brings may be told after it. Nobody has taken it before the way has come there.
            return state == RewardsPassRewardState.Claimed && _reward.Level > ModelRoot.RewardsPassUIManager.ShownLevel
                ? RewardsPassRewardState.Locked
                : state;
        }
    }

    public void OnPress()
    {
        if (_reward is null)
            return;
        if (ModelRoot.RewardsPassManager.GetClaimableForReward(_reward) is { } waiting)
            ModelRoot
                .RewardsPassUIManager.Claim([waiting], "manual")
                .DoNotAwait(Log<RewardPassRewardViewModel>.Instance);
        else
            ModelRoot.DialogManager.SpawnDialogWithData<AchievementsDialogSeasonPassViewModel>(_reward);
    }

    public void Explain()
    {
        SimpleTooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(SimpleTooltipState));
    }

    public void UpdateState()
    {
        // A level without a prize keeps its place.
        if (_reward is not null)
            NotifyPropertyChanged(nameof(State));
    }

    private TileStyleLook Look =>
        TileStyleLook.Of(ModelRoot.CustomTilesManager.GetStaticData(_reward?.FirstProductIdentifier));

    private AssetRef<object>? IconAt(int place) =>
        _reward?.Package.PackageProducts.ElementAtOrDefault(place)?.Product.ClientDefinition?.IconRef;

    /// <param name="data">The prize; none on a level that has none.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _reward = data.FirstOrDefault() as RewardsPassRewardModel;
        Events.Add<OnCustomTilesFetchedEvent>(NotifyEverything);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
