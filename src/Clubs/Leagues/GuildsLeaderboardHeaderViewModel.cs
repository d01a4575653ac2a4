/*
 * Heads the league board with the tier's name and badge, the time left and a button for earning
 * trophies by watching. Tier and end time come from the entry given at initialization, while the
 * trophies on offer are read from GuildsTrophyUIManager each time.
 */
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>The league in which the player's club stands, and how long the week lasts.</summary>
public sealed class GuildsLeaderboardHeaderViewModel : ViewModelBase
{
    /// <summary>
    /// Null until initialized, which gives 0 seconds left. With an entry the time stops at 1: an
    /// end of 1000 read at 1005 gives 1, not -5.
    /// </summary>
    private GuildsLeaderboardEntry.Header? _header;

    public string TierName => GuildsLeaderboardUtils.GetFormattedLeagueAndTier(_header?.Tier);

    public AssetRef<object>? Badge => GuildsLeaderboardUtils.GetTierAsset(_header?.Tier);

    /// <summary>At least a second, until the next week has come.</summary>
    public long TimeLeftInSeconds => _header is null ? 0 : Math.Max(1, _header.EndTime - TimeUtils.ServerUnix());

    public bool IsEligibleForWatchToEarn => ModelRoot.GuildsTrophyUIManager.SceneTrophies > 0;

    public string WatchToEarnButtonRewardText => $"+{ModelRoot.GuildsTrophyUIManager.SceneTrophies}";

    public void OnWatchToEarnButtonPressed() =>
        WatchToEarn().DoNotAwait(Log<GuildsLeaderboardHeaderViewModel>.Instance);

    public void OnLeaguesPressed()
    {
        GuildsLeaderboardTaxonomy.TrackHeaderLeagueButtonClick();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsLeagueRewards);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _header = (GuildsLeaderboardEntry.Header)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        // Reported only when there are trophies to offer.
        if (IsEligibleForWatchToEarn)
            ModelRoot.WatchToEarnUIManager.ReportSurfaced(WatchToEarnSurfacingPoint.GuildLeaderboard);
    }

    private async Task WatchToEarn()
    {
        await ModelRoot.GuildsTrophyUIManager.ShowWatchToEarnAsync();
        // The offer may have changed during the await, so everything is announced anew, unless the
        // header is gone by then.
        if (this.IsAlive())
            NotifyEverything();
    }
}
