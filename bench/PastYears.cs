using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Tests;
using Lexaloo.Wire;

namespace Lexaloo.Bench;

/// <summary>
/// What somebody leaves in the back end's data who plays every day. His last week is really played, and stands there once
/// more for each one before it.
/// </summary>
internal sealed class PastYears : IDisposable
{
    /// <summary>More than its games take, or their moves.</summary>
    private const int NumbersOfWeek = 20_000;

    private const int WeeksWithMoves = 26;

    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;

    private PastYears(string folder) =>
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Folder = folder,
                Content = TestContent.Backend,
                Clock = new TurnedClock(_time, TimeProvider.System.GetUtcNow() - Week - _time.GetUtcNow()),
            }
        );

    /// <summary>For the only person who has played there.</summary>
    /// <param name="folder">The back end's, which doesn't run.</param>
    public static void Write(string folder, int weeks, int gamesOfWeek)
    {
        using var past = new PastYears(folder);
        past.Write(weeks, gamesOfWeek);
    }

    public void Dispose() => _backend.Dispose();

    private void Write(int weeks, int gamesOfWeek)
    {
        HqxId player = default;
        HqxId[] partners = [];
        var before = (Game: 0L, Move: 0L, Entry: 0L);
        _backend.Do(call =>
        {
            player = new(call.Data.Number($"select max(id) from players") ?? 0);
            partners =
            [
                .. call
                    .Options.Content.Rows<Partner>()
                    .Where(static partner => partner.IsOffered)
                    .Select(static partner => new HqxId(partner.Id)),
            ];
            // Those of the weeks before have lower numbers.
            call.Data.Run($"update sqlite_sequence set seq = seq + {weeks * NumbersOfWeek} where name = 'games'");
            call.Data.Run($"update numbers set last = last + {weeks * NumbersOfWeek}");
            before = (
                call.Data.Number($"select seq from sqlite_sequence where name = 'games'") ?? 0,
                call.Data.Number($"select last from numbers") ?? 0,
                call.Data.Number($"select max(id) from ledger") ?? 0
            );
        });
        for (var game = 0; game < gamesOfWeek; game++)
        {
            _backend.Do(call => Play(call, player, partners[game % partners.Length], new Random(game)));
            _time.Advance(Week / gamesOfWeek);
        }
        // All of it fits into memory.
        _backend.Data.Run($"pragma cache_size = -200000");
        _backend.Do(call =>
        {
            for (var week = 1; week < weeks; week++)
                Repeat(call, before, week);
        });
    }

    /// <summary>Only what has ended: other games have begun by themselves, and still run.</summary>
    private static void Repeat(Call call, (long Game, long Move, long Entry) after, int week)
    {
        var (data, numbers, seconds) = (call.Data, week * NumbersOfWeek, week * (long)Week.TotalSeconds);
        data.Run(
            $"""
            insert into games (id, create_type, seed, data, created, last_action, moves, is_over, changed)
            select id - {numbers}, create_type, seed, data, created - {seconds}, last_action - {seconds}, moves, is_over,
                changed - {numbers}
            from games where id > {after.Game} and is_over
            """
        );
        data.Run(
            $"""
            insert into seats select player, game - {numbers}, seat, ended - {seconds} from seats
            where game > {after.Game} and game - {numbers} in (select id from games)
            """
        );
        // The back end has deleted those of older games.
        if (week < WeeksWithMoves)
            data.Run(
                $"""
                insert into moves select id - {numbers}, game - {numbers}, move_index, record from moves
                where id > {after.Move} and game - {numbers} in (select id from games)
                """
            );
        data.Run(
            $"""
            insert into plays
            select player, opponent, game - {numbers}, time - {seconds}, points, words, tiles, dl, tl, dw, tw, letters
            from plays where game > {after.Game}
            """
        );
        data.Run(
            $"""
            insert into results select player, opponent, game - {numbers}, time - {seconds}, score, other_score, outcome, is_whole
            from results where game > {after.Game}
            """
        );
        data.Run(
            $"""
            insert into ledger (player, product, count, source, time)
            select player, product, count, source || ' ' || {week}, time - {seconds} from ledger
            where id > {after.Entry} and time > {call.Unix} - {(long)Week.TotalSeconds}
            """
        );
    }

    private static void Play(Call call, HqxId player, HqxId partner, Random chance)
    {
        call.Player = player;
        var book = call.Feature<GameBook>();
        Expect(book.Open(call, player, partner, new CreateGameParams { CreateType = "Rematch" }, out var game));
        var bot = new Bot();
        bot.AddRule(new ScoreWithinPercentileRule(0, 80));
        while (!game!.IsOver)
        {
            var mover = game.PlayerToMove;
            var move = bot.PlayTurn(Referee.Of(call.Options.Content, game, mover).Simulation, mover, chance);
            move.UserId = mover;
            Expect(book.Play(call, game, move, endsGame: true));
        }

        static void Expect(Reply? refusal)
        {
            if (refusal is not null)
                throw new InvalidOperationException($"The past can't be played: {refusal}");
        }
    }
}
