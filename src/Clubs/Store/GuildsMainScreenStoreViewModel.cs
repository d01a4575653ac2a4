/*
 * Runs the store page of a club. Changes of league or configuration refresh it whole, while
 * GuildsStoreUIManager holds the goods and their news. When the player looks at the page its items
 * are marked as seen, and a route that names a league scrolls the list there once.
 */
namespace Lexaloo.Clubs;

/// <summary>The clubs' store, league by league.</summary>
public sealed class GuildsMainScreenStoreViewModel
    : ClubPageViewModel,
        IEventSubscriber<GuildsLeaderboardConfigUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    private DataFlowAction? _flow;
    /// <summary>
    /// The route last acted on, so one route scrolls the list a single time.
    /// </summary>
    private NavigationRouteModel? _lastWay;

    [Set, RequireField]
    public LiteScrollRect List { get; set; } = null!;

    [Set, RequireField]
    public Box Contents { get; set; } = null!;

    [Set, RequireField]
    public Box Sections { get; set; } = null!;

    public IReadOnlyList<string> Leagues => Store.Leagues;

    private static GuildsStoreUIManager Store => ModelRoot.GuildsStoreUIManager;

    public void OnInfoPressed()
    {
        GuildsLeaderboardTaxonomy.TrackStoreInfoButtonClick();
        Store.ShowHowItWorks();
    }

    public void ClubCoinPressed()
    {
        GuildsLeaderboardTaxonomy.TrackStoreCoinCapsuleClick();
        Store.ShowHowToEarnCoins("coin_wallet");
    }

    public void OnEvent(GuildsLeaderboardConfigUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        // A prize may have come that still lies over the page.
        if (IsSeen && !ModelRoot.DialogManager.HasDialogs)
            Store.MarkItemsSeen();
    }

    protected override void HandleModelRootReady()
    {
        // Must come before the base call at the end, whose Look does nothing until the page is
        // initialized.
        Initialize();
        Events.Add<GuildsLeaderboardConfigUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        _flow = new DataFlowAction(
            NotifyEverything,
            invokeNow: true,
            ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardObservable
        );
        GuildsLeaderboardTaxonomy.TrackStoreTabView();
        // Last, because it may call OnSeen at once, which should find everything set up.
        base.HandleModelRootReady();
    }

    protected override void OnSeen()
    {
        Store.MarkItemsSeen();
        // Whoever only comes back on the same way finds the list as he has left it.
        var way = ModelRoot.NavigationManager.CurrentRoute.Value;
        if (way == _lastWay)
            return;
        _lastWay = way;
        if (way?.Parameters is ClubsNavigationRouteParameters { StoreInitialIndex: { } league })
            StartRoutine(ShowLeague(league));
    }

    protected override void OnDestroyed()
    {
        _flow?.Dispose();
        base.OnDestroyed();
    }

    /// <summary>Once its place is known.</summary>
    private IEnumerator<object?> ShowLeague(int index)
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        // An index outside the sections, negative or too high, leaves the list where it is.
        if (Sections.Object.Children.ElementAtOrDefault(index)?.Box is not { } league)
            yield break;
        var top = Contents.Place.ToLocal(league.Place.Position).Y + league.Area.Top;
        // The distance from the top of the contents down to the league, held within what can be
        // scrolled. A league 900 down in a list of 1500 with 800 visible gives 700, the end. The
        // inner Max keeps the upper bound at 0 for a list shorter than its view, where Clamp would
        // otherwise throw.
        List.MoveTo(Math.Clamp(Contents.Area.Top - top, 0, Math.Max(0, List.ContentSize - List.ViewportSize)));
    }
}
