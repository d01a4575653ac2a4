using Brisko.Core.Net;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

/// <summary>Two players, a bad line, and a back end that is killed again and again.</summary>
public sealed class FaultTest : IDisposable
{
    private readonly Random _chance = new(7);
    private readonly MortalBackend _backend = new();

    [Fact]
    public Task Nothing_is_lost_or_doubled() => Play(games: 1, requestsBetweenKills: 40);

    [Fact(Explicit = true)]
    public Task Nothing_is_lost_or_doubled_in_100_000_faults() => Play(games: 4000, requestsBetweenKills: 500);

    public void Dispose() => _backend.Dispose();

    private async Task Play(int games, int requestsBetweenKills)
    {
        await using var line = await BadLine.Start(() => _backend.Address, seed: 11);
        using var annsPhone = new Phone(line.Address);
        using var bensPhone = new Phone(line.Address);
        var ann = new Seat(annsPhone, await LogIn(annsPhone));
        var ben = new Seat(bensPhone, await LogIn(bensPhone));
        line.Coming = number =>
        {
            if (number % requestsBetweenKills == 0)
                _backend.Kill();
        };
        var all = new List<long>();
        for (var i = 0; i < games; i++)
        {
            var request = new { opponent_id = ben.Player.Value, random_seed = i };
            var (status, game) = await annsPhone.Insist(WebMethod.Post, "hqx/games", request);
            Assert.Equal(200, status);
            all.Add((long)game.id);
            await Play(all[^1], ann, ben);
        }
        var (_, known) = await bensPhone.Insist(WebMethod.Get, "hqx/games");
        Assert.Equal(all, ((IEnumerable<dynamic>)known.user.server_game_ids).Select(id => (long)id));
        Assert.NotEqual(0, line.Faults);
    }

    private async Task Play(long game, Seat ann, Seat ben)
    {
        var moves = new List<string?>();
        while (await ann.Fetch(game) is { CurrentMoveUserId: { } player })
        {
            var seat = player == ann.Player ? ann : ben;
            var move = await seat.Think(game);
            // A client that was ended before the answer came sends its move again, under another key.
            for (var times = _chance.Next(1, 3); times > 0; times--)
                Assert.Equal(200, (await seat.Send(move)).Status);
            moves.Add(move.Text ?? "");
        }
        var (anns, bens) = (await ann.Fetch(game), await ben.Fetch(game));
        var (one, other) = (Seat.Replay(anns, ann.Player), Seat.Replay(bens, ben.Player));
        Assert.Equal(moves, anns.Moves!.SkipLast(1).Select(move => move.Text ?? ""));
        Assert.Equal(one.BoardChecksum, other.BoardChecksum);
        for (var player = 0; player < 2; player++)
        {
            Assert.Equal(one.GetScoreForPlayer(player), other.GetScoreForPlayer(player));
            Assert.Equal(RackOf(one, player), RackOf(other, player));
        }
    }

    private static IEnumerable<int> RackOf(Simulation.GameSimulation game, int player) =>
        game.GetTileRackForPlayer(player).Tiles.Select(tile => tile.TileBagIndex);

    private static async Task<HqxId> LogIn(Phone phone)
    {
        await phone.Begin();
        var (_, user) = await phone.Insist(WebMethod.Post, "hqx/sessions/create", new { guest_user = true });
        return new HqxId((long)user.id);
    }
}
