using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

public sealed class AbsenceTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly ManualTime _time = new();

    [Fact]
    public async Task Games_run_out_once_while_nobody_plays()
    {
        var games = new List<long>();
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
                    Assert.Equal(200, (await seat.Send(await seat.Think(games[^1]))).Status);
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
                    Assert.Equal((true, game.Players[moves % 2]), (game.Moves[^1].IsAutoResign, game.Moves[^1].UserId));
                }
            });
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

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
