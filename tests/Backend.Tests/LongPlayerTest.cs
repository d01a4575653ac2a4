/*
 * Has two players finish whole games against each other on one backend, with bots choosing the
 * moves, and compares what the backend counts with a recount. Live runs the days: Play adds the
 * first player's moves and the result to _moves and _results, CompareGoals checks the day's goals,
 * and the streak follows. The achievements are compared once at the end, over everything
 * collected. The monthly report is checked against the same lists after a jump to the first of a
 * month.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Services;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>
/// Somebody plays whole games for months. Each day's goals, the streak and all achievements are what a recount of the moves
/// finds, as the back end tells them to clients.
/// </summary>
public sealed class LongPlayerTest : IAsyncLifetime
{
    private const int GamesOfDay = 2;

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private readonly Phone _other;
    private readonly Random _chance = new(4);
    /// <summary>
    /// Only Ann's moves that formed words, over all days of the test. Live cuts out the part of
    /// each day.
    /// </summary>
    private readonly List<Move> _moves = [];
    private readonly List<(int Own, int Other)> _results = [];
    /// <summary>
    /// Both seats need the id that the first Play of their phone returns, so they are null until
    /// InitializeAsync has run.
    /// </summary>
    private Seat _ann = null!;
    private Seat _ben = null!;

    public LongPlayerTest()
    {
        // Live moves the clock by whole days, so its days keep the hour that is set here.
        _time.Advance(TimeSpan.FromHours(12));
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        (_phone, _other) = (new Phone(_backend), new Phone(_backend));
    }

    public async ValueTask InitializeAsync()
    {
        _ann = new Seat(_phone, new HqxId(await _phone.Play()));
        _ben = new Seat(_other, new HqxId(await _other.Play()));
    }

    public ValueTask DisposeAsync()
    {
        _phone.Dispose();
        _other.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public Task Two_days_are_counted_right() => Live(days: 2);

    /// <summary>
    /// Runs only when it is asked for: 150 days of two games each.
    /// </summary>
    [Fact(Explicit = true)]
    public Task So_are_300_games() => Live(days: 300 / GamesOfDay);

    [Fact]
    public async Task The_first_of_a_month_brings_a_report_that_agrees_with_its_moves()
    {
        await Live(days: 1);
        // Advances by the difference, so the two games must lie before this moment. The month's
        // report then has to contain all of their moves.
        _time.Advance(new DateTimeOffset(2026, 2, 1, 8, 0, 0, TimeSpan.Zero) - _time.GetUtcNow());
        await _phone.Return();
        // The answer is a protobuf message, so its raw bytes are parsed here instead of going
        // through Ask, which gives JSON.
        var answer = await _phone.Await(
            _phone.Client.RequestString("hqx/stats/aggregated_stats?granularity=month", WebMethod.Get, (string?)null)
        );
        var report = ProtoWordAggregatedStatsResponse.Parser.ParseFrom(answer.Response!.Bytes).Stats;
        var words = _moves.SelectMany(static move => move.Words).ToArray();
        // One tuple compares all figures at once. DailyTileDistance is held against the number of
        // letters laid, and the best word's score against the points of the best whole move. A
        // word with two of the letters J, Q, X and Z counts once.
        Assert.Equal(
            (
                _moves.Count,
                _moves.Sum(static move => move.Points),
                _moves.Count(static move => move.Points >= 30),
                _moves.Max(static move => move.Points),
                _moves.Count(static move => move.Words.Length > 1),
                _moves.Sum(static move => move.Letters.Length),
                words.Count(static word => word.Any("JQXZ".Contains))
            ),
            (
                (int)report.TotalMoves,
                (int)report.TotalScore,
                (int)report.Num30PointMoves,
                (int)report.BestScoringWord.Score,
                (int)report.TotalMultipleWordsInTurn,
                (int)report.DailyTileDistance,
                (int)report.TotalJqxzWords
            )
        );
        // Several words may share the greatest length, so only the length can be compared.
        Assert.Equal(words.Max(static word => word.Length), report.LongestWord.Length);
    }

    private async Task Live(int days)
    {
        var (streak, goals) = (0, 0);
        // The clock moves on after each day's body, the last one included, so the achievements are
        // read a day after the last game.
        for (var day = 0; day < days; day++, _time.Advance(TimeSpan.FromDays(1)))
        {
            await _phone.Return();
            await _other.Return();
            // Remembers where the day's moves begin, as _moves keeps growing over the days.
            var first = _moves.Count;
            for (var game = 0; game < GamesOfDay; game++)
                await Play();
            var reached = await CompareGoals(_moves[first..]);
            goals += reached;
            // One reached goal is enough to carry the streak on; a day without any sets it back to
            // 0.
            streak = reached > 0 ? streak + 1 : 0;
            await ClaimAll();
            // The day stands on both sides only so that a failure shows on which day it happened.
            Assert.Equal((day, streak), (day, await Streak()));
            // Claims once more, for whatever has become claimable since the first time.
            await ClaimAll();
            if (day % 30 == 29 || day == days - 1)
                TestContext.Current.TestOutputHelper?.WriteLine($"Day {day + 1}: level {await Level()}");
        }
        var scores = await Scores();
        // Pairs the number of an achievement with its recount. A game won by 1 to 20 points counts
        // for both 8 and 9, one won by 21 only for 8, and a draw for neither. An achievement that
        // the backend doesn't list is taken as 0.
        foreach (
            var (achievement, expected) in new[]
            {
                (1, _moves.SelectMany(static move => move.Words).Distinct().Count()),
                (2, _moves.Sum(static move => move.Words.Count(static word => word.Length >= 7))),
                (3, _moves.Count(static move => move.Words.Length >= 2)),
                (5, _moves.Count(static move => move is { Letters.Length: <= 2, Points: >= 20 })),
                (6, _moves.Count(static move => move.Letters.Length >= 6)),
                (7, _moves.Sum(static move => move.Points)),
                (8, _results.Count(static game => game.Own > game.Other)),
                (9, _results.Count(static game => game.Own - game.Other is >= 1 and <= 20)),
                (10, _moves.Count(static move => move.Points >= 40)),
                (11, days),
                (12, goals),
                (14, 1),
                (15, _results.Count),
            }
        )
            Assert.Equal((achievement, expected), (achievement, scores.GetValueOrDefault(achievement)));
    }

    private async Task Play()
    {
        var (_, created) = await _phone.Ask(
            WebMethod.Post,
            "hqx/games",
            new { create_type = "Any", opponent_id = _ben.Player.Value }
        );
        long game = created.id;
        var seat = _ann;
        while (true)
        {
            // Each move gets a new bot with a limit drawn from 30 to 99, so that strong and weak
            // moves mix and the various goals get something to count.
            var bot = new Bot();
            bot.AddRule(new ScoreWithinPercentileRule(0, _chance.Next(30, 100)));
            var move = await seat.Think(game, bot);
            Assert.Equal(200, (await seat.Send(move)).Status);
            // The move that ends the game carries this mark. Until then the seats take turns,
            // beginning with Ann, who created the game.
            if (move.CreateWinMove)
                break;
            seat = seat == _ann ? _ben : _ann;
        }
        var stored = await _ann.Fetch(game);
        // Reads the moves as the backend stored them and skips those without words. LaidIn pairs
        // the parts of Text with the letters of the first word: for *,5,12 and CAT the star drops
        // the C, which leaves AT.
        foreach (var move in stored.Moves!.Where(move => move.UserId == _ann.Player))
            if (move.Words is { Length: > 0 } words)
                _moves.Add(new(move.Points, [.. words.Select(static word => word.ToUpperInvariant())], LaidIn(move)));
        // Tiles that are left count, too.
        var end = Seat.Replay(stored, _ann.Player);
        _results.Add((end.LocalPlayerScore, end.OpponentScore));
    }

    /// <summary>The letters of the main word that weren't on the board. Behind a blank stands its letter.</summary>
    private static string LaidIn(MoveData move) =>
        string.Concat(
            move.Text!.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Where(static item => !char.IsLetter(item[0]))
                .Zip(move.Words![0].ToUpperInvariant())
                .Where(static square => square.First != "*")
                .Select(static square => square.Second)
        );

    /// <returns>How many goals of the day are reached.</returns>
    private async Task<int> CompareGoals(List<Move> moves)
    {
        var today = await FindDay();
        foreach (var goal in today["progress"]!)
        {
            // The subtype is a number for some types and a letter for others, so it stays text and
            // is parsed only in the cases that need a number.
            var (target, subtype) = ((int)goal["goal_value"]!, $"{goal["subtype"]}");
            // Limits include their own value: a move of 30 points counts for greater_than_point
            // with 30. A null means that the moves don't tell the count, and then the goal isn't
            // compared.
            int? count = $"{goal["type"]}" switch
            {
                "points" => moves.Sum(static move => move.Points),
                "words_played" => moves.Sum(static move => move.Words.Length),
                "classic_game_moves" => moves.Count,
                "greater_than_point" => moves.Count(move => move.Points >= int.Parse(subtype)),
                "multiple_words_in_turn" => moves.Count(move => move.Words.Length >= int.Parse(subtype)),
                "word_length" => moves.Sum(move => move.Words.Count(word => word.Length == int.Parse(subtype))),
                "two_letter" => moves.Sum(static move => move.Words.Count(static word => word.Length == 2)),
                "play_vowels" => moves.Sum(static move => move.Letters.Count("AEIOU".Contains)),
                "play_consonants" => moves.Sum(static move => move.Letters.Count(static one => !"AEIOU".Contains(one))),
                "play_specific_letters" => moves.Sum(move => move.Letters.Count(one => one == subtype[0])),
                "play_words_starting_with_letters" => moves.Sum(move =>
                    move.Words.Count(word => word[0] == subtype[0])
                ),
                "play_words_ending_with_letters" => moves.Sum(move => move.Words.Count(word => word[^1] == subtype[0])),
                // Squares and helpers.
                _ => null,
            };
            // Both sides are capped at the target, as it doesn't matter how far a goal is
            // exceeded: with a target of 30, a recount of 37 agrees with a progress of 30. The
            // type and subtype name the goal in a failure.
            if (count is { } known)
                Assert.Equal(
                    ($"{goal["type"]} {subtype}", Math.Min(known, target)),
                    ($"{goal["type"]} {subtype}", Math.Min((int)goal["progress"]!, target))
                );
        }
        // Counts the backend's own flags, including goals that weren't compared above. The
        // expected streak and achievement 12 build on this number.
        return today["progress"]!.Count(static goal => (bool)goal["completed"]!);
    }

    private async Task<JToken> FindDay() =>
        (
            (JArray)
                (await _phone.Ask(WebMethod.Get, "hqx/users/challenges?only_personal_challenges=true"))
                    .Answer
                    .challenges
        ).First(static one => $"{one["type"]}" == "PersonalDailyGoalChallenge");

    private async Task<int> Streak() => (int)(await FindDay())["daily_goal_streaks"]!["current_streak"]!;

    private async Task ClaimAll()
    {
        var waiting = (JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items;
        var ids = string.Join(',', waiting.Select(static item => item["id"]));
        // With nothing to claim the joined text is empty, and no request is sent.
        if (ids != "")
            await _phone.Ask(WebMethod.Post, "hqx/inventory_items/claim", new { claimable_ids = ids });
    }

    private async Task<int> Level() =>
        (int)
            (await _phone.Ask(WebMethod.Get, $"hqx/users/matching_hqxids?hqx_ids={_ann.Player.Value}")).Answer[0].level;

    private async Task<Dictionary<int, int>> Scores() =>
        ((JArray)(await _phone.Ask(WebMethod.Get, "hqx/users/achievements")).Answer.achievements).ToDictionary(
            static one => (int)one["id"]!,
            static one => (int)one["cumulative_score"]!
        );

    /// <summary>
    /// Words are in capitals with the main word first, and Letters holds only what was laid from
    /// the rack, as the goals for vowels and consonants count letters that way.
    /// </summary>
    private sealed record Move(int Points, string[] Words, string Letters);
}
