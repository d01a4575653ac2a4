using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Practice partners ask for games on the small board.</summary>
public sealed class ShortGamesTest : IDisposable
{
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;

    public ShortGamesTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phone = new Phone(_backend);
    }

    public void Dispose()
    {
        _phone.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public async Task The_first_comes_after_five_games_and_the_next_a_week_after_its_end()
    {
        var player = new HqxId(await _phone.Play());
        for (var games = 0; games < 5; games++)
        {
            Assert.Empty(After(TimeSpan.FromHours(1), player));
            _backend
                .Do(call =>
                {
                    var book = call.Feature<GameBook>();
                    var partner = new HqxId(call.Options.Content.Rows<Partner>()[0].Id);
                    Assert.Null(book.Open(call, player, partner, new CreateGameParams(), out var game));
                    foreach (var mover in game!.Players)
                        Assert.Null(book.Play(call, game, new MoveData { UserId = mover }));
                    book.GiveUp(call, game, player);
                })
                .Finish();
        }
        var first = Assert.Single(After(TimeSpan.FromHours(1), player));
        _backend
            .Do(call =>
            {
                var game = call.Feature<GameStore>().Find(call, first)!;
                Assert.Equal(GameType.FastPlay, game.Kind.Type);
                Assert.Equal(SimulationType.FastPlay, game.Kind.Type.GetSimulationType());
                call.Feature<GameBook>().GiveUp(call, game, player);
            })
            .Finish();
        Assert.Single(After(TimeSpan.FromDays(6), player));
        Assert.Equal(2, After(TimeSpan.FromDays(2), player).Count);
    }

    private List<long> After(TimeSpan time, HqxId player)
    {
        _time.Advance(time);
        var games = new List<long>();
        _backend
            .Do(call =>
            {
                games = call.Data.All(
                    $"select id from seats join games on id = game where player = {player.Value} and create_type like 'Fast%'",
                    static row => row.GetInt64(0)
                );
            })
            .Finish();
        return games;
    }
}
