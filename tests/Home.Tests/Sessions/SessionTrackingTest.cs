using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;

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
                .AddGamesList()
                .AddSessions()
                .Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default))
        );
        _app.Get<SessionTrackingManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }

    private IEnumerable<string> Told =>
        from one in _told.Counts
        let place = one.Taxonomy
        where one.Name == "session_stats" && place.Kingdom != "login_type"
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
        var fast = new GameModel { CreateType = $"{GameCreateTypeConstants.FastPrefix}_random" };
        _app.Until(() => Told.Any());
        Assert.StartsWith("game_states session_start", Told.Last());

        sessions.HandleApplicationPause(true);
        sessions.HandleApplicationPause(false);
        _told.Events.Clear();
        GameEventBus.Instance.Dispatch(new GameOpened(first));
        GameEventBus.Instance.Dispatch(new GameOpened(first));
        GameEventBus.Instance.Dispatch(new GameOpened(fast));
        GameEventBus.Instance.Dispatch(new MoveMade(first));
        Go(NavigationRoute.Gameboard);
        _app.Skip(TimeSpan.FromSeconds(20));
        Go(NavigationRoute.Friends);
        _app.Skip(TimeSpan.FromSeconds(10));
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

    private static void Go(NavigationRoute route) =>
        GameEventBus.Instance.Dispatch(
            new DidNavigateEvent(new NavigationRouteModel(new ProtoNavigationRoute { Route = route }), null)
        );
}
