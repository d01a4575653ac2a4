/*
 * Checks which statistics are reported about a session, about suggested players and about friends.
 * The app gets an AnalyticsManager that writes to _told, and Told turns its session_stats entries
 * into short lines that the tests compare. Tests drive the SessionTrackingManager directly or
 * through events on GameEventBus, and move the clock with Skip to reach a new day or lengthen a
 * stay. Where earlier reports would disturb a comparison, they wait for them first and then clear
 * the events.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

public sealed class SessionTrackingTest : IDisposable
{
    private readonly SilentTrackService _told = new();
    private readonly TestApp _app;

    public SessionTrackingTest()
    {
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddLoginScreens()
                .AddFriends()
                .AddGamesList()
                .AddSessions()
                .Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default))
        );
        // Created before Play, so that the managers are there when the app starts and the player
        // is logged in.
        _app.Get<SessionTrackingManager>();
        _app.Get<FriendsScreenManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }

    /// <summary>
    /// Joins the filled parts of the taxonomy with blanks and puts the value last: "games_opened",
    /// "wordlist", "en_US" and 2 become "games_opened wordlist en_US 2". Empty parts drop out, but
    /// a value of 0 stays. The query runs again at each reading, so a wait sees new entries.
    /// </summary>
    private IEnumerable<string> Told =>
        from one in _told.Counts
        let place = one.Taxonomy
        where one.Name == "session_stats"
        let parts = (string?[])[place.Kingdom, place.Phylum, place.Clazz, place.Family, place.Genus, $"{one.Value}"]
        select string.Join(' ', parts.Where(part => !string.IsNullOrEmpty(part)));

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Tells_what_the_player_did_until_he_left()
    {
        var sessions = _app.Get<SessionTrackingManager>();
        var some = new SomeGames(_app);
        var first = some.Add(moves: 1, hoursAgo: 1);
        some.Add(moves: 2, hoursAgo: 2);
        // A fast game counts among those opened but not under a word list.
        var fast = new GameModel { CreateType = $"{GameCreateTypeConstants.FastPrefix}_random" };
        _app.Until(() => Told.Any(static told => told.StartsWith("game_states session_start")));
        _app.Until(() => Told.Contains("tile_sets feature_stats unlocked on default"));

        // Leaving and coming back closes the session that began at launch. Clearing after it drops
        // that session's report, so the totals below start from zero.
        sessions.HandleApplicationPause(true);
        sessions.HandleApplicationPause(false);
        _told.Events.Clear();
        // Opening the same game twice counts twice. With the fast one that makes 3 overall, and 2
        // for en_US.
        GameEventBus.Instance.Dispatch(new GameOpened(first));
        GameEventBus.Instance.Dispatch(new GameOpened(first));
        GameEventBus.Instance.Dispatch(new GameOpened(fast));
        GameEventBus.Instance.Dispatch(new MoveMade(first));
        Go(NavigationRoute.Gameboard);
        // These 20 seconds count for the board and the next 10 for the friends screen, so the
        // session lasts 30.
        _app.Skip(TimeSpan.FromSeconds(20));
        Go(NavigationRoute.Friends);
        _app.Skip(TimeSpan.FromSeconds(10));
        // Pausing is what sends the totals.
        sessions.HandleApplicationPause(true);
        Assert.Equal(
            [
                "game_states mid_session 1 1 0",
                "time_in_game_board_screen total_time 20",
                "games_opened overall 3",
                "games_opened wordlist en_US 2",
                "games_resigned overall 0",
                "moves_made overall 1",
                "moves_made wordlist en_US 1",
                "session_length total_time 30",
            ],
            Told
        );
    }

    [Fact]
    public void Tells_once_a_day_who_is_suggested_again()
    {
        var sessions = _app.Get<SessionTrackingManager>();
        DiscoverCandidate[] cards = [.. Enumerable.Range(1, 5).Select(Card), DiscoverCandidate.PickMyMatch];
        _app.Until(() => sessions.IsInitialized.Value);
        _told.Events.Clear();
        sessions.TrackDiscoverSurfacing(cards);
        // The same cards again on the same day are no repetition worth telling, which the check
        // below confirms.
        sessions.TrackDiscoverSurfacing(cards);
        sessions.TrackAtuxSurfacing([Cell(AfterTurnCellType.PlaySomeoneNew), Cell(AfterTurnCellType.YourMove)]);
        _app.Run(1);
        Assert.DoesNotContain(Told, told => told.StartsWith("recommendations", StringComparison.Ordinal));

        _app.Skip(TimeSpan.FromDays(1));
        // An empty list must not use up the day's report, or the call after it would tell nothing.
        sessions.TrackDiscoverSurfacing([]);
        // Leaves users 3, 4 and 5 and adds 6. The expected "4 3 5" follows: 4 users now, 3 of them
        // seen before, out of 5 the day before. PickMyMatch is no user and isn't counted.
        sessions.TrackDiscoverSurfacing([.. cards.Skip(2), Card(6)]);
        sessions.TrackAtuxSurfacing([Cell(AfterTurnCellType.PlaySomeoneNew)]);
        _app.Until(() => Told.Any(told => told.Contains("atux", StringComparison.Ordinal)));
        Assert.Equal(
            [
                "recommendations discover-gameslist duplicate_found 4 3 5",
                "recommendations discover-atux duplicate_found 1 1 1",
            ],
            Told.Where(told => told.StartsWith("recommendations", StringComparison.Ordinal))
        );

        static DiscoverCandidate Card(int id) => new(SourceType.Rival, User(id));
    }

    [Fact]
    public void Tells_once_a_day_that_the_match_of_the_day_was_suggested()
    {
        var sessions = _app.Get<SessionTrackingManager>();
        for (var day = 1; day <= 2; day++)
        {
            for (var turns = 0; turns < 2; turns++)
                sessions.TrackAtuxSurfacing([Cell(AfterTurnCellType.Motd)]);
            // Two calls a day may raise the count by one only: to 1 on the first day and to 2 on
            // the second.
            _app.Until(() => Told.Count(static told => told.StartsWith("recommendations motd-atux view")) == day);
            _app.Skip(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void Strangers_on_the_friends_screen_are_suggestions_too()
    {
        var friends = _app.Get<FriendsScreenManager>();
        // Without the Discover section the first visit would have no strangers to remember, and
        // the second could find no duplicate.
        _app.Until(() => friends.Sections.Any(static section => section.CellType == FriendsSections.Discover));
        Go(NavigationRoute.Friends);
        _app.Skip(TimeSpan.FromDays(1));
        Go(NavigationRoute.Friends);
        _app.Run(1);
        Assert.Contains(Told, told =>
            told.StartsWith("recommendations discover-friends duplicate_found", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void Friends_are_counted_once_a_day()
    {
        _app.Until(() => Count() == 1);
        // A warm launch on the same day must not count again; the one after the skip does.
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        Assert.Equal(1, Count());
        _app.Skip(TimeSpan.FromDays(1));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        Assert.Equal(2, Count());

        // Reads the raw entries, because Told lets only session_stats through.
        int Count() => _told.Counts.Count(static one => one.Name == "social_network");
    }

    /// <summary>
    /// Makes a new model at each call with the same number in both ids. The after-turn report still
    /// finds its duplicate, so users are recognised by id and not by instance.
    /// </summary>
    private static UserModel User(int id) => new(new HqxId(id), new UserFlavor()) { BriskoAccountId = new Pid(id) };

    private static AfterTurnCellModel Cell(AfterTurnCellType type) => new(type, "", "") { User = User(1) };

    /// <summary>
    /// Only announces a navigation. No screen is opened, which is enough for those who listen to
    /// the event.
    /// </summary>
    private static void Go(NavigationRoute route) =>
        GameEventBus.Instance.Dispatch(
            new DidNavigateEvent(new NavigationRouteModel(new ProtoNavigationRoute { Route = route }), null)
        );
}
