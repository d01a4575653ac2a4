namespace Lexaloo.Goals;

/// <summary>What only the gold pass brings: the season's frame round the player's own face, its tiles, and no ads.</summary>
public sealed class RewardsPassExclusiveRewardsContainerViewModel : ViewModelBase
{
    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public AssetRef<object>? ProfileFrame => FrameReward?.Icon;

    public bool HasProfileFrame => ProfileFrame is not null;

    public LocKey FrameText => LocMain.Key(IsAhead(FrameLevel) ? "season_level_title" : "season_only_frame");

    public int FrameLevel => LevelOf(FrameReward);

    /// <summary>Whoever has frame and tiles already, and no ads, gets nothing of this.</summary>
    public static bool HasAny => IsQuiet || ModelRoot.RewardsPassManager.Rewards.Any(IsExclusive);

    public static bool IsQuiet => ModelRoot.RewardsPassManager.BringsQuiet;

    public RewardsPassRewardModel? TilesetReward => GetLast(CoinProductType.Tileset);

    public bool HasTileset => TilesetReward is not null;

    public LocKey TilesText => LocMain.Key(IsAhead(TilesLevel) ? "season_level_title" : "season_only_tiles");

    public int TilesLevel => LevelOf(TilesetReward);

    /// <summary>The tile shows the first one of its name.</summary>
    public string Letter => TilesetReward?.Name is { Length: > 0 } name ? name[..1].ToUpperInvariant() : "";

    public IAssetRef<Sprite>? TilesetAssetId => Look.Face;

    public Color? LetterLabelColor => Look.Letters;

    public Color? PointsLabelColor => Look.Letters;

    private static RewardsPassRewardModel? FrameReward => GetLast(CoinProductType.ProfileFrame);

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

    /// <summary>Whoever buys the pass for it alone knows how far the way to it is.</summary>
    private static bool IsAhead(int level) =>
        level > ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge?.DisplayedLevel;

    private static int LevelOf(RewardsPassRewardModel? reward) => (reward?.Level ?? 0) + 1;

    private static RewardsPassRewardModel? GetLast(CoinProductType type) =>
        ModelRoot.RewardsPassManager.Rewards.LastOrDefault(reward => reward.IsVip && reward.Type == type);
}
