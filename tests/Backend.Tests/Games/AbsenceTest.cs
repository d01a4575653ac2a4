using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class AbsenceTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly ManualTime _time = new();

    /// <summary>Whoever hasn't moved in one has only declined it. It counts for nobody, and he isn't bothered with it.</summary>
    [Fact]
    public async Task Games_run_out_once_while_nobody_plays()
    {
        var games = new List<long>();
        var lastMove = _time.GetUtcNow();
        using (var backend = Start())
        using (var phone = new Phone(backend))
        using (var other = new Phone(backend))
        {
            var ann = new Seat(phone, new HqxId(await phone.Play()));
            var ben = new Seat(other, new HqxId(await other.Play()));
            for (var moves = 0; moves < 3; moves++)
            {
                var request = new { opponent_id = ben.Player.Value };
                games.Add((long)(await phone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id);
                foreach (var seat in (Seat[])[.. new[] { ann, ben }.Take(moves)])
                {
                    _time.Advance(TimeSpan.FromDays(1));
                    lastMove = _time.GetUtcNow();
                    Assert.Equal(200, (await seat.Send(await seat.Think(games[^1]))).Status);
                }
            }
        }
        for (var starts = 0; starts < 2; starts++)
        {
            _time.Advance(TimeSpan.FromDays(15));
            using var backend = Start();
            _time.Advance(TimeSpan.FromSeconds(1));
            backend.Do(call =>
            {
                foreach (var (moves, id) in games.Index())
                {
                    var game = call.Feature<GameStore>().Find(call, id)!;
                    Assert.Equal((true, moves + 1), (game.IsOver, game.Moves.Count));
                    var (last, mover) = (game.Moves[^1], game.Players[moves % 2]);
                    Assert.Equal((moves == 2, moves < 2, mover), (last.IsAutoResign, last.IsAutoDecline, last.UserId));
                    Assert.Equal(moves == 2, HasResult(call, mover, id));
                    var notes = call.Data.All(
                        $"select text from inbox_notes where player = {mover.Value} and id like {"%_" + id}",
                        static row => (long)JObject.Parse(row.GetString(0))["startTimestamp"]!
                    );
                    // Two weeks after the last move, whenever somebody starts the game again.
                    long[] end = [lastMove.AddDays(14).ToUnixTimeSeconds() * 1000];
                    Assert.Equal(moves == 2 ? end : [], notes);
                }
            });
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private static bool HasResult(Call call, HqxId player, long game) =>
        call.Data.Number($"select 1 from results where player = {player.Value} and game = {game}") != null;

    private LocalBackend Start() =>
        LocalBackend.Start(
            new BackendOptions
            {
                Folder = _folder,
                Clock = _time,
                Content = TestContent.Backend,
            }
        );
}
