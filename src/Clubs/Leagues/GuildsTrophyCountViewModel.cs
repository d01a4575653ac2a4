/*
 * Shows the trophy score of the player's club and leads to the screen of trophy sources. Values
 * are read straight from the leaderboard manager, and a change of its board or its enabled state
 * notifies the view.
 */
namespace Lexaloo.Clubs;

/// <summary>The trophies that the player's club has won this week.</summary>
public sealed class GuildsTrophyCountViewModel : ViewModelBase
{
    public long TrophyCount => ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardScore;

    public bool IsVisible =>
        ModelRoot.GuildsLeaderboardManager is { IsEnabled.Value: true, CurrentGuildLeaderboardUserModel: not null };

    /// <summary>
    /// The click is tracked only when no trophy hint was followed; the navigation happens either
    /// way.
    /// </summary>
    public void OnTrophiesPressed()
    {
        if (!ModelRoot.GuildsUIManager.FollowHint(GuildHint.Trophies))
            GuildsLeaderboardTaxonomy.TrackHeaderTrophyButtonClick();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsTrophySources);
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add(
            NotifyEverything,
            ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardObservable,
            ModelRoot.GuildsLeaderboardManager.IsEnabled
        );
        NotifyEverything();
    }
}
