/*
 * Gathers the figures of the lobby from the leaderboard, its UI manager and the energy manager,
 * and keeps no copy of them. An energy change or a fetched leaderboard makes the view read them
 * again. Opening the screen asks for new standings and shows the stored ones until they come. The
 * buttons lead on to the ticket refill, the introduction and the table.
 */
namespace Lexaloo.Events;

/// <summary>The screen of quick play: the player's place this week, the tickets, and the way to the table.</summary>
public sealed class QPELobbyMainViewModel
    : DialogViewModelBase,
        IEventSubscriber<EnergyUpdatedEvent>,
        IEventSubscriber<QuickPlayLeaderboardFetchedEvent>
{
    /// <summary>In seconds, until the week is over.</summary>
    public long EndTime => Boards.TimeLeft;

    /// <summary>From 1, also before the first points.</summary>
    public long CurrentUserRank => (Boards.CurrentUserLeaderboardModel?.Rank ?? 0) + 1;

    /// <summary>
    /// A player without a row of his own has 0 points here, and stands at place 1 by the property
    /// above: no rank counts as 0, and 0 + 1 is 1.
    /// </summary>
    public long CurrentUserScore => Boards.CurrentUserLeaderboardModel?.Score ?? 0;

    public bool ShowNotifBadgeOnHeader =>
        ModelRoot.QuickPlayLeaderboardUIManager.GetLeaderboardBadgeState() != LeaderboardBadgeState.None;

    public int GetEnergy => ModelRoot.EnergyManager.GetEnergy(QuickPlayEventsManager.Tickets);

    public int GetMaxEnergy => ModelRoot.EnergyManager.MaxEnergy(QuickPlayEventsManager.Tickets);

    private static QuickPlayLeaderboardManager Boards => ModelRoot.QuickPlayLeaderboardManager;

    public void OnQuickPlayButtonClicked() =>
        ModelRoot
            .QuickPlayEventsUIManager.NavigateToQuickPlayEventsScreen("")
            .DoNotAwait(Log<QPELobbyMainViewModel>.Instance);

    public void OnInfoButtonClicked() => ModelRoot.QuickPlayEventsUIManager.ShowFtueOverlay("Lobby");

    public void OnEnergyWalletClicked()
    {
        QuickPlayEventsTaxonomy.TrackTicketsClick();
        ModelRoot.DialogManager.SpawnDialogWithData<EnergyRefillDialogViewModel>("ticket_button");
    }

    public void OnLeaderboardSubTabButtonClicked()
    {
        // While the event is off, the player hasn't opted in or the leaderboard isn't enabled, a
        // press does nothing and isn't counted.
        if (!Boards.IsEnabledAndOptedIn)
            return;
        QuickPlayEventsTaxonomy.TrackLeaderboardClick();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.QuickPlayEventsLeaderboard);
    }

    public void OnEvent(EnergyUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(QuickPlayLeaderboardFetchedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        QuickPlayEventsTaxonomy.TrackLobbyView();
        // Both subscriptions come before the fetch, so that the event it ends with finds this
        // screen listening.
        Events.Add<EnergyUpdatedEvent>(this);
        Events.Add<QuickPlayLeaderboardFetchedEvent>(this);
        Boards.FetchQPELeaderboard();
        NotifyEverything();
    }
}
