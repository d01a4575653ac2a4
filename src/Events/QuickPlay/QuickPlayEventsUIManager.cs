/*
 * Brings the player into quick play from buttons, cells and deep links by one path.
 * NavigateToQuickPlayEventsScreen runs the leaderboard's entry dialogs, then the navigation, then
 * the introduction if the saved model says it hasn't been seen. The introduction's callbacks count
 * the view and the click, and store that flag.
 */
namespace Lexaloo.Events;

/// <summary>Leads to quick play, and says how it goes.</summary>
public sealed class QuickPlayEventsUIManager
    : InjectableBaseWithModel<QuickPlayEventsUIDataModel>,
        IDeepLinkHandler,
        IGamesListFeature
{
    private const string FtueDialogID = "ftue_config_qpe";

    private readonly QuickPlayEventsManager _event;
    private readonly QuickPlayLeaderboardUIManager _boards;
    private readonly NavigationManager _navigation;
    private readonly FTUEUIManager _introductions;

    public QuickPlayEventsUIManager(
        QuickPlayEventsManager quickPlay,
        QuickPlayLeaderboardUIManager boards,
        NavigationManager navigation,
        FTUEUIManager introductions,
        DeepLinkManager links
    )
    {
        (_event, _boards, _navigation, _introductions) = (quickPlay, boards, navigation, introductions);
        // Links for this handler arrive at GoalOf and ExecuteDeepLink, and the latter takes the
        // same path as a button.
        links.RegisterDeepLinkHandler(DeepLinkHandler.QuickPlayEventsUIManager, this);
        Init(quickPlay, boards, navigation, introductions);
    }

    public GamesListSectionType SectionType => GamesListSectionType.QuickPlayEvents;

    /// <summary>Only whoever can play at once is reminded among his games.</summary>
    public IReadOnlyList<object> Items => _event.HasTicket ? [SectionType] : [];

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_event.IsEventEnabled);

    public Task ExecuteDeepLink(DeepLinkParameters parameters) => NavigateToQuickPlayEventsScreen("");

    /// <summary>First how the last week has ended, then the event.</summary>
    /// <param name="taxonomyFrom">Where the player comes from, for what is counted.</param>
    public async Task NavigateToQuickPlayEventsScreen(string taxonomyFrom)
    {
        // Each step waits for the task of the one before. Without the waits the dialogs, the
        // screen and the introduction would all start at once.
        await _boards.ShowEntryDialogsIfNeeded();
        await _navigation.NavigateToAsync(NavigationRoute.QuickPlayEvents);
        if (!Model.HasSeenFTUE)
            ShowFtueOverlay(taxonomyFrom);
    }

    /// <summary>
    /// Opens whether or not it has been seen, which lets the info button in the lobby bring it
    /// back. Checking HasSeenFTUE is up to the caller.
    /// </summary>
    public void ShowFtueOverlay(string taxonomyFrom) =>
        _introductions.ShowMultiPanelDialog(
            FtueDialogID,
            new FTUECallbacks
            {
                OnViewed = () => QuickPlayEventsTaxonomy.TrackIntroduction(taxonomyFrom, "view"),
                OnSeen = () =>
                {
                    // Set in OnSeen and not on opening, so an introduction that never gets that
                    // far comes again at the next visit. Without the save the flag would change
                    // only in memory.
                    Model.HasSeenFTUE = true;
                    Save();
                },
                OnContinue = () => QuickPlayEventsTaxonomy.TrackIntroduction(taxonomyFrom, "click"),
            }
        );
}
