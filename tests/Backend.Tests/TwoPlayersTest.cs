/*
 * Gives derived tests a back end, two logged-in phones and a way to play real moves. An index of 0
 * or 1 picks the same person in _phones and _players. Move lets FindMove work out a turn from the
 * stored game, then posts it as that player's phone would.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Two people play at a back end whose clock the test turns.</summary>
public abstract class TwoPlayersTest : IAsyncLifetime
{
    private protected readonly ManualTime _time = new();
    private protected readonly LocalBackend _backend;
    private protected readonly Phone[] _phones;
    private protected readonly HqxId[] _players = new HqxId[2];

    /// <param name="start">For what there isn't on all days.</param>
    protected TwoPlayersTest(DateTimeOffset? start = null)
    {
        // Without a start the difference is zero and the clock stays where it is.
        _time.Advance((start ?? _time.GetUtcNow()) - _time.GetUtcNow());
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phones = [new Phone(_backend), new Phone(_backend)];
    }

    public async ValueTask InitializeAsync()
    {
        // The ids exist only after Play, so a derived constructor can't use _players yet.
        for (var i = 0; i < 2; i++)
            _players[i] = new HqxId(await _phones[i].Play());
    }

    public ValueTask DisposeAsync()
    {
        foreach (var phone in _phones)
            phone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    /// <summary>The best one that there is.</summary>
    private protected MoveParams FindMove(long game, int player)
    {
        var move = new MoveParams();
        _backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game)!;
            var simulation = Referee.Of(TestContent.Backend, stored, _players[player]).Simulation;
            // A simulation that no longer agrees with the stored game would yield a useless move,
            // so the test stops here.
            Assert.False(simulation.IsOutOfSync);
            // The fixed seed gives the bot the same random numbers in each run. The ids are set
            // afterwards because the whole object is replaced here.
            move = MoveParams.FromMoveData(new Bot().PlayTurn(simulation, _players[player], new Random(1)));
            (move.UserId, move.GameId) = (_players[player], game);
        });
        return move;
    }

    private protected async Task<JObject> Move(long game, int player)
    {
        // The move is computed from the game as stored at this moment, so moves must be awaited
        // one after the other.
        var (status, answer) = await _phones[player]
            .Ask(WebMethod.Post, "hqx/moves", new { move = FindMove(game, player) });
        Assert.True(status == 200, $"{answer}");
        return answer;
    }
}
