/*
 * Checks that a backend can take over a database from before it kept sums of plays and results. A
 * first backend creates the folder's database and two games; then, with no backend running, the
 * test sets the schema back and writes years of rows by itself. A second backend on the same
 * folder must upgrade the data and answer with the right games and statistics. Play and End write
 * each row to the database and to a list in memory. Recount and RecountGames compute the expected
 * text from these lists, and Describe and DescribeGames bring the backend's answer into the same
 * layout.
 */
using System.Globalization;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Somebody has played for years, and most of that before the back end began to add up his words.</summary>
public sealed class LongHistoryTest : IDisposable
{
    private const string File = "data.sqlite";
    private const int Player = 1100;
    private const int Partner = 1001;

    // At the hour at which the game's days begin.
    private static readonly DateTimeOffset Start = new(2026, 3, 10, 7, 0, 0, TimeSpan.Zero);

    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly ManualTime _time = new();
    /// <summary>
    /// The fixed seed makes each run draw the same history. Adding or reordering a draw changes all
    /// the data after it.
    /// </summary>
    private readonly Random _chance = new(5);
    /// <summary>
    /// Holds what Play has written for the player, as _games does for End. The recounts read only
    /// these lists, so a row that is inserted without its entry here makes the comparison fail.
    /// </summary>
    private readonly List<Word> _words = [];
    private readonly List<Ended> _games = [];

    /// <summary>
    /// Advances by the difference, so that the clock stands exactly at Start before the first
    /// backend begins.
    /// </summary>
    public LongHistoryTest() => _time.Advance(Start - _time.GetUtcNow());

    [Fact]
    public async Task He_finds_his_running_games_and_statistics_that_a_recount_of_his_words_agrees_with()
    {
        string token;
        long running;
        // Both are disposed at the end of this block, before the test opens the database file
        // itself. The token outlives them and must still be valid at the second start.
        using (var before = Begin())
        using (var phone = new Phone(before))
        {
            await phone.Play();
            token = phone.Client.Session!.Token!;
            var (_, ended) = await phone.Ask(WebMethod.Post, "hqx/games", new { opponent_id = Partner });
            var lastYear = Start.AddYears(-1).ToUnixTimeSeconds();
            // Ends the first game a year in the past, so that only the second one, created next,
            // is still running.
            before.Do(call =>
                call.Data.Run($"update games set is_over = 1, last_action = {lastYear} where id = {(long)ended.id}")
            );
            running = (long)(await phone.Ask(WebMethod.Post, "hqx/games", new { opponent_id = Partner })).Answer.id;
            // Gives each game one move with the body {}, the doubled braces being an escape. Later
            // only the running game may have kept its move.
            before.Do(static call =>
                call.Data.Run($"insert into moves select id, id, 0, cast('{{}}' as blob) from games")
            );
        }
        using (var data = new Database(Path.Combine(_folder, File)))
        {
            // Takes the schema back: what later steps have added is dropped, an older index
            // returns, and the lowered done values make the next start run those steps again.
            // Triggers and indexes go before the column, as SQLite refuses to drop a column that
            // they still use.
            data.Script(
                """
                drop trigger end_of_game;
                drop index seats_by_end;
                drop index games_by_rematch;
                alter table seats drop column ended;
                update steps set done = 3 where feature = 'GameStore';
                drop trigger add_pair_play;
                drop table pair_days;
                drop trigger add_result;
                drop table records;
                drop view new_guests;
                drop trigger add_play;
                drop view play_facts;
                drop table play_days;
                drop index plays_of_pair;
                drop index plays_against;
                drop index results_of_pair;
                create index plays_by_opponent on plays (opponent, player);
                update steps set done = 5 where feature = 'PlayFacts';
                """
            );
            // The triggers are gone by now, so nothing adds up these 3000 plays and 300 results,
            // spread over 500 days, as they are written. Play returns true, so && goes on to End,
            // and all of it lands in one transaction.
            data.InTransaction(
                () =>
                    Play(data, Enumerable.Range(1, 3000).Select(_ => _chance.Next(500 * 86400)))
                    && End(data, Enumerable.Range(1, 300).Select(_ => _chance.Next(500 * 86400))),
                _ => true
            );
        }
        // Starts on the same folder, which is where the older schema meets the current code.
        using var backend = Begin();
        using var client = new HttpClient { DefaultRequestHeaders = { { "Authorization", $"token {token}" } } };
        var games = JObject.Parse(await client.GetStringAsync($"{backend.Address}hqx/games"));
        Assert.Equal([running], games["games"]!.Select(static game => (long)game["id"]!));
        // A minute and one more request later, the moves of the game that ended a year ago must be
        // gone from the table.
        _time.Advance(TimeSpan.FromMinutes(1));
        await client.GetStringAsync($"{backend.Address}hqx/games");
        var withMoves = backend
            .Do(static _ => { })
            .Data.All($"select distinct game from moves", static row => row.GetInt64(0));
        Assert.Equal([running], withMoves);
        // The first evening checks sums over the old rows, the second those over rows that were
        // added while the backend ran.
        for (var evening = 0; evening < 2; evening++)
        {
            var stats = JObject.Parse(await client.GetStringAsync($"{backend.Address}hqx/stats/user?id={Player}"));
            Assert.Equal(Recount(), Describe((JObject)stats[$"{Player}"]!));
            Assert.Equal(RecountGames(_games), DescribeGames((JObject)stats[$"{Player}"]!));
            var pair = JObject.Parse(
                await client.GetStringAsync($"{backend.Address}hqx/stats/users?users_target={Player},{Partner}")
            );
            // End spreads its games over two opponents, so the pair's figures need a recount of
            // their own.
            var withPartner = _games.FindAll(static game => game.Opponent == Partner);
            Assert.Equal(RecountGames(withPartner), DescribeGames((JObject)pair[$"{Player}_{Partner}"]!));
            // All words were against him.
            foreach (var sum in (string[])["moveScoreGraph", "dlPlayed"])
                Assert.Equal($"{stats[$"{Player}"]![sum]}", $"{pair[$"{Player}_{Partner}"]![sum]}");
            backend.Do(call =>
            {
                Play(call.Data, [0, 1, 60, 120, 180]);
                // Negative ages put the nine games 0 to 8 seconds into the future. They are then
                // the latest ones, each with its own time, which settles the order that the
                // current streak depends on.
                End(call.Data, Enumerable.Range(0, 9).Select(static game => -game));
            });
        }
    }

    /// <summary>
    /// The test method has disposed its backend and database by then, so the files are no longer in
    /// use.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private LocalBackend Begin() =>
        LocalBackend.Start(
            new BackendOptions
            {
                Folder = _folder,
                Clock = _time,
                Content = TestContent.Backend,
            }
        );

    /// <param name="ages">In seconds.</param>
    private bool Play(Database data, IEnumerable<int> ages)
    {
        foreach (var age in ages)
        {
            // Draws 0 to 119 points, one to three words of two to eight letters, one to seven
            // tiles and a Dl of 0 to 2. The words are runs of A, since the recount looks only at
            // their lengths.
            var word = new Word(
                _time.GetUtcNow().ToUnixTimeSeconds() - age,
                _chance.Next(120),
                string.Join(
                    ',',
                    Enumerable.Range(0, _chance.Next(1, 4)).Select(_ => new string('A', _chance.Next(2, 9)))
                ),
                _chance.Next(1, 8),
                _chance.Next(3)
            );
            _words.Add(word);
            data.Run(
                $"""
                insert into plays values (
                    {Player}, {Partner}, 7, {word.Time}, {word.Points}, {word.Words}, {word.Tiles}, {word.Dl}, 0, 0, 0, ''
                )
                """
            );
            // The partner's play at the same moment isn't added to _words: if the backend mixed it
            // into the player's sums, the recount would differ.
            data.Run($"insert into plays values ({Partner}, {Player}, 7, {word.Time}, 9, 'OX', 2, 1, 0, 0, 0, '')");
        }
        return true;
    }

    /// <param name="ages">In seconds.</param>
    private bool End(Database data, IEnumerable<int> ages)
    {
        foreach (var age in ages)
        {
            // Next(-1, 6) yields -1 to 5 and Min cuts that to 1, so five of seven games are won,
            // one is drawn and one lost. Three of four are whole.
            var game = new Ended(
                _time.GetUtcNow().ToUnixTimeSeconds() - age,
                Partner + _chance.Next(2),
                _chance.Next(500),
                // He mostly wins.
                Math.Min(_chance.Next(-1, 6), 1),
                _chance.Next(4) > 0
            );
            _games.Add(game);
            // The game's number comes from the count after the addition, so it starts at 1001 and
            // never repeats.
            data.Run(
                $"""
                insert into results values (
                    {Player}, {game.Opponent}, {1000
                    + _games.Count}, {game.Time}, {game.Score}, 200, {game.Outcome}, {game.IsWhole}
                )
                """
            );
        }
        return true;
    }

    /// <summary>
    /// A streak is a run of + between minus signs, and a draw breaks it like a loss. For ++-+++ the
    /// parts are ++ and +++, so the best is 3 and so is the current one; after a final loss the
    /// last part is empty and gives 0. Only the average leaves out games that aren't whole.
    /// </summary>
    private static string RecountGames(List<Ended> games)
    {
        var outcomes = string.Concat(
            games.OrderBy(static game => game.Time).Select(static game => game.Outcome > 0 ? '+' : '-')
        );
        return string.Create(
            CultureInfo.InvariantCulture,
            $"""
            {games.Count(static game => game.Outcome > 0)} {games.Count(static game => game.Outcome < 0)}
            {games.Sum(static game => game.Score)} {games.Max(static game => game.Score)}
            {games.Where(static game => game.IsWhole).Average(static game => game.Score):F2}
            {outcomes.Split('-').Max(static won => won.Length)} {outcomes.Split('-')[^1].Length}
            """
        );
    }

    /// <summary>
    /// Must keep the layout of RecountGames line by line, as the two texts are compared whole.
    /// </summary>
    private static string DescribeGames(JObject stats) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"""
            {stats.SelectToken("winLossCount.winCount")} {stats.SelectToken("winLossCount.lossCount")}
            {stats["totalScore"]} {stats.SelectToken("highestGameScore.score")}
            {(double)stats["averageGameScore"]!:F2}
            {stats["bestWinStreak"]} {stats["currentWinStreak"]}
            """
        );

    private string Recount()
    {
        var all = _words.OrderBy(static word => word.Time).ToList();
        // The month is counted back from Start and not from the clock, which stands a minute later
        // when the statistics are read.
        var month = all.FindAll(word => word.Time >= (Start - TimeSpan.FromDays(30)).ToUnixTimeSeconds());
        return string.Join('\n', new[] { all, month }.Select(Sum));

        static string Sum(List<Word> words)
        {
            // Tuples compare by length first and then by points, so of two words with eight
            // letters the one from the better play wins. Each word carries the points of its whole
            // play.
            var longest = words
                .SelectMany(static word => word.Words.Split(',').Select(one => (one.Length, word.Points)))
                .Max();
            // The average of the first three fifths in order of time, 1800 of 3000 plays; it is
            // compared with entry 3 of moveScoreGraph.
            var thirds = words.Take(words.Count * 3 / 5).Average(static word => word.Points);
            // The last line is the share of Dl in Dl and plays together: a sum of 10 over 10 plays
            // gives 0.500.
            return string.Create(
                CultureInfo.InvariantCulture,
                $"""
                {words.Average(static word => word.Points):F3} {thirds:F3} {words.Max(static word =>
                    word.Points
                )} {longest}
                {words.Count(static word => word.Points >= 30)} {words.Count(static word => word.Points >= 100)}
                {(double)words.Sum(static word => word.Dl) / (words.Sum(static word => word.Dl) + words.Count):F3}
                """
            );
        }
    }

    private static string Describe(JObject stats)
    {
        // The argument is a suffix of the property names, so the second block reads the figures of
        // the last month, in the order in which Recount joins its two.
        return $"{Sum("")}\n{Sum("LastMonth")}";

        string Sum(string time)
        {
            // Only the length of the word is compared, and the score is cast to int so that the
            // tuple prints as it does in Recount.
            var longest = (
                ((string)stats.SelectToken($"longestWord{time}.word")!).Length,
                (int)At("longestWord", ".score")
            );
            return string.Create(
                CultureInfo.InvariantCulture,
                $"""
                {At("averageMoveScore"):F3} {At("moveScoreGraph", ".3"):F3} {At("topMove", ".score")} {longest}
                {At("thirtyPointWordCount")} {At("hundredPointWordCount")}
                {At("dlPlayed"):F3}
                """
            );

            // Puts the suffix between name and rest: topMove with .score becomes
            // topMoveLastMonth.score. A path that isn't there throws here and names itself,
            // instead of giving a null.
            double At(string name, string rest = "") =>
                (double)stats.SelectToken(name + time + rest, errorWhenNoMatch: true)!;
        }
    }

    private sealed record Ended(long Time, int Opponent, int Score, int Outcome, bool IsWhole);

    /// <summary>
    /// Time is in Unix seconds, Words is separated by commas, and Points belongs to the play as a
    /// whole.
    /// </summary>
    private sealed record Word(long Time, int Points, string Words, int Tiles, int Dl);
}
