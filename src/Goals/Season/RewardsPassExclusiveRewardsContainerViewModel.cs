namespace Lexaloo.Goals;

/// <summary>What only the gold pass brings: the season's frame round the player's own face, its tiles, and no ads.</summary>
public sealed class RewardsPassExclusiveRewardsContainerViewModel : ViewModelBase
{
    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public AssetRef<object>? ProfileFrame => GetLast(CoinProductType.ProfileFrame)?.Icon;

    public bool HasProfileFrame => ProfileFrame is not null;

    /// <summary>Whoever has frame and tiles already, and no ads, gets nothing of this.</summary>
    public static bool HasAny => IsQuiet || ModelRoot.RewardsPassManager.Rewards.Any(IsExclusive);

    public static bool IsQuiet => ModelRoot.RewardsPassManager.BringsQuiet;

    public RewardsPassRewardModel? TilesetReward => GetLast(CoinProductType.Tileset);

    public bool HasTileset => TilesetReward is not null;

    /// <summary>The tile shows the first one of its name.</summary>
    public string Letter => TilesetReward?.Name is { Length: > 0 } name ? name[..1].ToUpperInvariant() : "";

    public IAssetRef<Sprite>? TilesetAssetId => Look.Face;

    public Color? LetterLabelColor => Look.Letters;

    public Color? PointsLabelColor => Look.Letters;

    private TileStyleLook Look =>
        TileStyleLook.Of(ModelRoot.CustomTilesManager.GetStaticData(TilesetReward?.FirstProductIdentifier));

    public static bool IsExclusive(RewardsPassRewardModel reward) =>
        reward is { IsVip: true, Type: CoinProductType.ProfileFrame or CoinProductType.Tileset };

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Events.Add<OnCustomTilesFetchedEvent>(NotifyEverything);
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private static RewardsPassRewardModel? GetLast(CoinProductType type) =>
        ModelRoot.RewardsPassManager.Rewards.LastOrDefault(reward => reward.IsVip && reward.Type == type);
}
