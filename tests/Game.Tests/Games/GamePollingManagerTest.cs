/*
 * Checks how often games are polled in different situations, and that a failed first fetch is made
 * up for. The app talks to scripted games and a scripted message line, and _polls counts the
 * events that announce a poll. PollsIn moves time on and returns how many polls fell into that
 * span, so the steps of the first test build on each other and their order matters.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class GamePollingManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly ScriptedGames _backEnd = new();
    private readonly ScriptedHublet _line = new();
    private readonly TestApp _app;
    private int _polls;

    public GamePollingManagerTest() =>
        _app = new(table =>
        {
            table.AddLinks();
            table.AddLogin();
            table.AddPlayers();
            table.AddRemoteStorage();
            table.AddGames();
            table.Add(root => new HubletHelper(root.Plenk.Get<ServiceClientBase>(), _line));
        });

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void The_games_are_asked_for_as_often_as_the_player_waits_for_news()
    {
        var heard = new Heard<WillPollGamesEvent>(_ => _polls++);
        _backEnd.Add(1, "stone");
        _app.Get<GamePollingManager>();
        Assert.Equal(0, PollsIn(seconds: 60));
        _backEnd.Start(_app);
        // A started back end is not enough: polling begins only after the first fetch below.
        Assert.Equal(0, PollsIn(seconds: 60));
        var games = _app.Get<GamesManager>();
        _app.Wait(games.FetchGames(GamePollSubType.ColdLaunch, forceRefresh: true));
        PollsIn(seconds: 6);
        // Four in 120 seconds is one about every 30.
        Assert.Equal(4, PollsIn(seconds: 120));
        // Turning the clock back an hour must not hold up the next poll.
        _app.Clock.Advance(TimeSpan.FromHours(-1));
        Assert.Equal(4, PollsIn(seconds: 100));

        // Somebody is looked for.
        _backEnd[1].IsMatchmaking = true;
        _backEnd[1].Users!.RemoveAt(1);
        // Taken before the resync, so polls during it count towards the five as well.
        var before = _polls;
        _app.Wait(games.ResyncGame(1));
        PollsIn(seconds: 21);
        Assert.Equal(5, _polls - before);

        _app.IsOnline.Value = false;
        Assert.Equal(0, PollsIn(seconds: 60));
        _app.IsOnline.Value = true;
        // Coming back online brings a poll within a second, without waiting out the usual
        // interval.
        Assert.Equal(1, PollsIn(seconds: 1));
        var invitation = new HubletHqxGameMessageResponse { GameEvent = HubletHqxGameMessageResponse.GameAddEvent };
        GameEventBus.Instance.Dispatch(new GameMessageReceivedHubletEvent(invitation));
        Assert.Equal(1, PollsIn(seconds: 1));
        // What was told before is lost.
        _line.LetIn(new Pid(42));
        Assert.Equal(1, PollsIn(seconds: 1));
        // Keeps the listener reachable to the end, as the runtime may otherwise collect it after
        // its last use.
        GC.KeepAlive(heard);
    }

    [Fact]
    public void A_first_question_without_an_answer_is_asked_again()
    {
        _backEnd.Add(1, "stone");
        _backEnd.Start(_app);
        var games = _app.Get<GamesManager>();
        _backEnd.Instead = static _ => (500, "");
        var first = games.FetchGamesAtLaunch();
        // IsCompleted is also true for a task that failed, so this waits for the end whatever the
        // outcome.
        _app.Until(() => first.IsCompleted);
        Assert.False(games.HasFetchedGamesSinceColdLaunch.Value);
        _backEnd.Instead = null;
        // The back end answers again by now, but it takes this event to make the manager ask a
        // second time.
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _app.Until(() => games.HasFetchedGamesSinceColdLaunch.Value);
        Assert.Single(games.ActiveGames);
    }

    private int PollsIn(int seconds)
    {
        var before = _polls;
        // Goes second by second, so that polls due within the span come one after another and not
        // in a single leap.
        for (; seconds > 0; seconds--)
            _app.Skip(TimeSpan.FromSeconds(1));
        return _polls - before;
    }
}
