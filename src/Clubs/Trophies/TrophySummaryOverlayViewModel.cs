/*
 * Tells how many trophies came in unseen, and marks them as seen on opening, not on closing.
 */
namespace Lexaloo.Clubs;

/// <summary>What the player has won for his club without having seen it.</summary>
public sealed class TrophySummaryOverlayViewModel : DialogViewModelBase
{
    /// <summary>
    /// Set before Close, because WillClose reports it; leaving by the secondary button reports
    /// false.
    /// </summary>
    private bool _goesOn;

    public long UnacknowledgedTrophyCount { get; private set; }

    private static GuildsLeaderboardManager Boards => ModelRoot.GuildsLeaderboardManager;

    public void OnCTAPressed()
    {
        _goesOn = true;
        Close();
    }

    public void OnSecondaryPressed()
    {
        GuildsLeaderboardTaxonomy.TrackTrophySummaryOverlayHowToEarnClick();
        Close();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsTrophySources);
    }

    public override void WillClose() => GuildsLeaderboardTaxonomy.TrackTrophySummaryOverlayDismiss(_goesOn);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Copied before the last seen score is raised to the current one, so that the number shown
        // and tracked is the one from before.
        UnacknowledgedTrophyCount = Boards.UnacknowledgedTrophyCount;
        Boards.SetCurrentMemberLastSeenGuildLeaderboardScore(Boards.CurrentMemberGuildLeaderboardScore);
        ModelRoot.GuildsTrophyMomentUIManager.UpdateCurrentMasteryTrophyProgressIndex();
        GuildsLeaderboardTaxonomy.TrackTrophySummaryOverlayView(UnacknowledgedTrophyCount);
        NotifyEverything();
    }
}
