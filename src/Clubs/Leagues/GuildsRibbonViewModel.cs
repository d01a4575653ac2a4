namespace Lexaloo.Clubs;

/// <summary>A league by its badge and name, in its colours.</summary>
public sealed class GuildsRibbonViewModel : ViewModelBase
{
    private bool _shouldShowTierLevel;

    public string League { get; private set; } = "";

    public string LeagueTitle => GuildsLeaderboardUtils.GetLocalizedLeague(League);

    /// <summary>Of the league, or of the place in it that the player's club has.</summary>
    public AssetRef<object>? LeagueTierBadge =>
        _shouldShowTierLevel
            ? GuildsLeaderboardUtils.GetTierAsset(ModelRoot.GuildsLeaderboardManager.CurrentTier)
            : GuildsLeaderboardUtils.GetLeagueAsset(League, "badge");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out string league, out _shouldShowTierLevel))
            return;
        League = league;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
