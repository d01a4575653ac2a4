/*
 * Turns app events into session reports. A login or a resume runs Begin, which resets
 * SessionActionsTaxonomy, reports the tile styles or waits for them, and dispatches
 * SessionStarted; a pause or Dispose ends the session. In between, the event handlers count opened
 * games, moves and resignations and follow the navigation. Suggested opponents take another path:
 * the surfacing methods and the handlers for navigation and the games list pass them to
 * TrackDailyRecommendations, which handles each place once a day and keeps the date and the
 * accounts in SessionTrackingModel.
 */
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Lexaloo.Board;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Tells what the player did in each session, which lasts from the login or the app's return until its next pause.</summary>
public sealed class SessionTrackingManager
    : InjectableBaseWithModel<SessionTrackingModel>,
        IPausedManager,
        IEventSubscriber<GameOpened>,
        IEventSubscriber<MoveMade>,
        IEventSubscriber<GameResigned>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<GamesListSectionsUpdatedEvent>,
        IEventSubscriber<TileStylesToldEvent>
{
    private readonly GamesListManager _gamesList;
    /// <summary>
    /// Called only when the player goes to the friends screen, so this manager can be built without
    /// fetching that one.
    /// </summary>
    private readonly Func<FriendsScreenManager> _friends;
    private readonly CustomTilesManager _tiles;
    private readonly MOTDManager _match;
    private readonly SessionActionsTaxonomy _actions;
    /// <summary>
    /// Set in InitializeDefaults and cleared by the first update of the games list. Begin leaves it
    /// alone, so a return from a pause sends no second "session_start".
    /// </summary>
    private bool _isNewSession;

    /// <summary>The styles of this session are told as soon as they are known.</summary>
    private bool _waitsForTiles;

    public SessionTrackingManager(
        GamesListManager gamesList,
        Func<FriendsScreenManager> friends,
        CustomTilesManager tiles,
        MOTDManager match,
        AnalyticsService analytics
    )
    {
        (_gamesList, _friends, _tiles, _match) = (gamesList, friends, tiles, match);
        _actions = new SessionActionsTaxonomy(analytics);
        Init(gamesList, tiles, match);
    }

    /// <summary>
    /// The pause must report first, because the Begin on return empties the tallies.
    /// </summary>
    public void HandleApplicationPause(bool isPaused)
    {
        if (isPaused)
            _actions.End();
        else
            Begin();
    }

    /// <summary>The player sees these cards after a move.</summary>
    public void TrackAtuxSurfacing(IEnumerable<AfterTurnCellModel> cells)
    {
        // The filter is what makes the User! below hold. A lookup gives an empty sequence for a
        // card type that isn't there, and TrackDailyRecommendations drops an empty one.
        var suggested = cells.Where(static cell => cell.User is not null).ToLookup(static cell => cell.CellType);
        Track(RecommendationSurfacingPoint.DiscoverAtux, AfterTurnCellType.PlaySomeoneNew);
        Track(RecommendationSurfacingPoint.PickMyMatchAtux, AfterTurnCellType.PickMyMatch);
        Track(RecommendationSurfacingPoint.MotdAtux, AfterTurnCellType.Motd);

        void Track(RecommendationSurfacingPoint point, AfterTurnCellType type) =>
            TrackRecommendations(point, suggested[type].Select(static cell => cell.User!));
    }

    /// <summary>The player sees these suggestions in the list of games, or for a new one.</summary>
    public void TrackDiscoverSurfacing(IEnumerable<DiscoverCandidate> candidates) =>
        TrackRecommendations(
            RecommendationSurfacingPoint.DiscoverGamesList,
            candidates.Select(static candidate => candidate.UserModel).OfType<UserModel>()
        );

    public void OnEvent(GameOpened eventData) => _actions.CountOpened(eventData.Game);

    public void OnEvent(GameResigned eventData) => _actions.CountResigned(eventData.Game);

    public void OnEvent(MoveMade eventData)
    {
        _actions.CountMove(eventData.Game);
        ReportGames(isSessionStart: false);
    }

    public void OnEvent(DidNavigateEvent eventData)
    {
        _actions.Enter(eventData.ToRoute.RouteName);
        if (eventData.ToRoute.RouteName == NavigationRoute.Friends)
            TrackRecommendations(
                RecommendationSurfacingPoint.DiscoverFriends,
                _friends()
                    .Sections.Where(static section => section.CellType == FriendsSections.Discover)
                    .SelectMany(static section => section.Items)
                    .OfType<UserModel>()
            );
    }

    /// <summary>The first list after a login tells of the games too.</summary>
    public void OnEvent(GamesListSectionsUpdatedEvent eventData)
    {
        // A negative index means that the list has no such section. This runs at every update, and
        // the date check in TrackDailyRecommendations drops the repeats.
        if (_gamesList.GetIndexOfSectionType(GamesListSectionType.MatchOfTheDay) >= 0 && _match.User is { } match)
            TrackRecommendations(RecommendationSurfacingPoint.MotdGamesList, [match]);
        if (!_isNewSession)
            return;
        _isNewSession = false;
        ReportFavorites();
        ReportGames(isSessionStart: true);
    }

    public void OnEvent(TileStylesToldEvent eventData)
    {
        // True only if Begin found no user data for the tiles. Clearing the flag afterwards keeps
        // later events of the same session from reporting the styles again.
        if (_waitsForTiles)
            SessionActionsTaxonomy.ReportTileStyles(_tiles);
        _waitsForTiles = false;
    }

    /// <summary>
    /// An event interface added to the class needs its line here too.
    /// </summary>
    protected override void InitializeDefaults()
    {
        Events.Add<GameOpened>(this);
        Events.Add<MoveMade>(this);
        Events.Add<GameResigned>(this);
        Events.Add<DidNavigateEvent>(this);
        Events.Add<TileStylesToldEvent>(this);
        Events.Add<GamesListSectionsUpdatedEvent>(this);
        _isNewSession = true;
    }

    protected override Task DoLogin()
    {
        Begin();
        return Task.CompletedTask;
    }

    /// <summary>Who closes the window leaves without a pause.</summary>
    protected override void Dispose(bool disposing)
    {
        // After a pause the session is already closed, and this reports nothing.
        _actions.End();
        base.Dispose(disposing);
    }

    private void Begin()
    {
        // Comes before SessionStarted is dispatched, so that what its subscribers do in answer
        // counts towards the new session.
        _actions.Begin();
        _waitsForTiles = !_tiles.HasUserData;
        if (!_waitsForTiles)
            SessionActionsTaxonomy.ReportTileStyles(_tiles);
        GameEventBus.Instance.Dispatch(new SessionStarted());
    }

    /// <summary>
    /// The callers are void and can't await, so the work runs on by itself.
    /// </summary>
    private void TrackRecommendations(RecommendationSurfacingPoint point, IEnumerable<UserModel> users) =>
        TrackDailyRecommendations(point, users).DoNotAwait(Log<SessionTrackingManager>.Instance);

    /// <summary>Tells once a day of the day's match, and how many of the others were suggested the last time too.</summary>
    private async Task TrackDailyRecommendations(RecommendationSurfacingPoint point, IEnumerable<UserModel> users)
    {
        // Stands before the first await, so the callers' lazy queries are read at once, and a list
        // that changes during the wait doesn't alter what is recorded.
        long[] accounts = [.. users.Select(static user => user.BriskoAccountId.Value)];
        if (accounts.Length == 0)
            return;
        // Model is touched only after this wait. Calls that waited together still report a place
        // once, as the first to go on sets the date that the next one checks.
        await WhenInitialized;
        // The local date, so a new day begins at the player's own midnight.
        var today = DateOnly.FromDateTime(TimeUtil.Clock.GetLocalNow().DateTime);
        // A place without an entry gives the default date, in the year 1, which can't be today.
        if (Model.SurfacedTimeStamps.GetValueOrDefault(point) == today)
            return;
        // Must be read before SurfacedPid is overwritten below, or all accounts would seem
        // repeated. With 1, 2, 3 last time and 2, 3, 4 now, the report says 3 before, 3 now and 2
        // repeated.
        var last = Model.SurfacedPid.GetValueOrDefault(point, []);
        // The match of the day is a single player, so only the first account is told; the length
        // check above makes sure that there is one.
        if (point is RecommendationSurfacingPoint.MotdAtux or RecommendationSurfacingPoint.MotdGamesList)
            SessionActionsTaxonomy.ReportMatch(point, _match.RecommendationSource, accounts[0]);
        else
            SessionActionsTaxonomy.ReportRepeated(
                point,
                last.Length,
                accounts.Length,
                last.Intersect(accounts).Count()
            );
        // Set even when ReportRepeated had nothing to send, so the accounts of a day's first
        // showing are the ones that the next day is compared with.
        Model.SurfacedTimeStamps[point] = today;
        Model.SurfacedPid[point] = accounts;
        Save();
    }

    /// <summary>Once a day.</summary>
    private void ReportFavorites()
    {
        if (TimeUtils.IsToday(Model.FavoriteFriendsSessionTimestamp))
            return;
        FavoriteFriendsTaxonomy.TrackFavoriteFriendSessionStats();
        // Taken from the server's time, unlike the local date that the suggestions use.
        Model.FavoriteFriendsSessionTimestamp = TimeUtils.ServerDateTime();
        Save();
    }

    private void ReportGames(bool isSessionStart) =>
        SessionActionsTaxonomy.ReportGames(
            _gamesList.GetGamesInSection(GamesListSectionType.YourTurn).Count,
            _gamesList.GetGamesInSection(GamesListSectionType.TheirTurn).Count,
            _gamesList.GetGamesInSection(GamesListSectionType.CompletedGames).Count,
            isSessionStart
        );
}
