using System.Globalization;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// A small crossword each day. Its clues are English, and so are those who get it. Who has begun one may finish it as long as
/// he still plays in English, too.
/// </summary>
internal sealed class Crosswords : IBackendFeature
{
    private const string Experiment = "lxo3_crosswords";
    private const string Author = "Ines Marlow";

    /// <summary>By so much a client's clock may be faster.</summary>
    private const int Tolerance = 10;

    private CrosswordBook? _book;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table crosswords_solved (
                    player integer not null references players on delete cascade,
                    day text not null,
                    seconds integer not null,
                    primary key (player, day)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("user_puzzles/status", ShowStatus);
        routes.Hqx.Post("user_puzzles/fetch", ShowPuzzle);
        routes.Hqx.Post("user_puzzles/complete", Complete, changes: HubletChangedElsewhereResponse.Puzzles);
        routes.Hqx.Post("coin_products/purchase_and_use", SellHelp);
        routes.On<ExperimentShown>(
            static (call, news) =>
            {
                if (news.Experiment == Experiment && !MayPlay(call))
                    news.Variables["enabled"] = "false";
            }
        );
    }

    private Reply ShowStatus(Call call)
    {
        if (FindDay(call) is not { } day)
            return Reply.Refuse(404);
        return Reply.With(
            new ProtoUserPuzzleStatusResponse
            {
                PuzzleId = IdOf(day),
                SpentTime = TimeFor(call, day) ?? 0,
                EndsAt = (int)GameDay.Of(call.Now).AddDays(1).ToUnixTimeSeconds(),
                Progress = CountSolved(call),
            }
        );
    }

    private Reply ShowPuzzle(Call call)
    {
        if (FindDay(call) is not { } day || BookOf(call).Of(day) is not { } made)
            return Reply.Refuse(404);
        var crossword = KeptPuzzles.Keep(call, NoteOf(day), GameDay.Of(day).AddDays(1), made);
        OpenedPuzzles.Note(call, NoteOf(day));
        var size = crossword.Size.ToString(CultureInfo.InvariantCulture);
        var puzzle = new ProtoPuzzleDataResponse
        {
            Metadata = new() { Author = Author, PublishedDate = $"{day:yyyy-MM-dd}" },
            Clues = new() { Across = { crossword.Across }, Down = { crossword.Down } },
            Grid = new()
            {
                Height = size,
                Width = size,
                Cells = crossword.Cells,
            },
        };
        return Reply.With(new ProtoUserPuzzleFetchResponse { PuzzleId = IdOf(day), Puzzle = puzzle });
    }

    /// <summary>Whoever says the same once more has missed the answer.</summary>
    private static Reply Complete(Call call)
    {
        if (
            FindDay(call) is not { } day
            || call.Question.QueryNumber("spent_time") is not (> 0 and <= int.MaxValue and var time)
        )
            return Reply.Refuse(400);
        if (TimeFor(call, day) is { } known)
            return known == time ? Answer(call) : Reply.Refuse(409);
        if (
            OpenedPuzzles.TimeOf(call, NoteOf(day), day) is not { } opened
            || !InTime.Counts(call, opened, GameDay.Of(day).AddDays(1))
            || opened + time > call.Unix + Tolerance
        )
            return Reply.Refuse(409);
        call.Data.Run($"insert into crosswords_solved values ({call.Player.Value}, {IdOf(day)}, {time})");
        var earned = InTime.MomentOf(call, GameDay.Of(day).AddDays(1));
        var won = TrophiesAt(call, CountSolved(call));
        if (won > 0)
            Clubs.AddTrophies(call, call.Player, $"crossword {IdOf(day)}", won, earned);
        call.Tell(new Achieved(call.Player, AchievementFact.Crosswords));
        call.Tell(new PuzzleSolved(call.Player, earned));
        if (!HasBoughtHelp(call, day))
            Badges.Award(call, call.Player, Badges.CrosswordWithoutHelp);
        return Answer(call);
    }

    private static Reply Answer(Call call) =>
        Reply.With(new ProtoUserPuzzleCompleteResponse { Progress = CountSolved(call) });

    private static Reply SellHelp(Call call)
    {
        var product = call.Question.Query("product_identifier") ?? "";
        var price = product switch
        {
            "see_wrong_powerup" => NumberOf(call, "see_wrong_powerup_cost"),
            "word_reveal_powerup" => NumberOf(call, "word_reveal_powerup_cost"),
            "letter_reveal_powerup" => NumberOf(call, "letter_reveal_powerup_cost"),
            _ => -1,
        };
        if (price < 0 || FindDay(call) is not { } day)
            return Reply.Refuse(404);
        // Letters of an older crossword would help nobody any more.
        if (day < Today(call))
            return Reply.Refuse(409);
        var wallet = call.Feature<Wallet>();
        if (price > 0 && !wallet.Take(call, call.Player, Wallet.Coins, price, Wallet.SourceOf(call, product)))
            return Reply.Refuse(422);
        return Reply.With(
            new ProtoCoinProductBuyUseResponse
            {
                CoinBalance = wallet.Count(call, call.Player, Wallet.Coins),
                ProductIdentifier = product,
            }
        );
    }

    /// <summary>The day that the client names, or else today. Those to come stay unread.</summary>
    private static DateOnly? FindDay(Call call)
    {
        var today = Today(call);
        if (call.Question.Query("puzzle_id") is not { Length: > 0 } id)
            return today;
        return DateOnly.TryParseExact(id.Replace("-", ""), "yyyyMMdd", out var day) && day <= today ? day : null;
    }

    private static DateOnly Today(Call call) => DateOnly.FromDateTime(GameDay.Of(call.Now).UtcDateTime);

    private static bool HasBoughtHelp(Call call, DateOnly day) =>
        call.Data.Number(
            $"""
            select 1 from ledger
            where player = {call.Player.Value} and count < 0 and source like '%_powerup %'
                and time >= {GameDay.Of(day).ToUnixTimeSeconds()}
                and time < {GameDay.Of(day).AddDays(1).ToUnixTimeSeconds()}
            """
        )
            is not null;

    private static string NoteOf(DateOnly day) => $"crossword {IdOf(day)}";

    private static string IdOf(DateOnly day) => day.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    private static int? TimeFor(Call call, DateOnly day) =>
        (int?)
            call.Data.Number(
                $"select seconds from crosswords_solved where player = {call.Player.Value} and day = {IdOf(day)}"
            );

    private static int CountSolved(Call call) =>
        (int)(call.Data.Number($"select count(*) from crosswords_solved where player = {call.Player.Value}") ?? 0);

    /// <summary>What the solved one brings the player's club: some numbers bring more, and after the last every so many.</summary>
    private static int TrophiesAt(Call call, int solved)
    {
        if (VariableOf(call, "rewards") is not { } text)
            return 0;
        var prizes = JObject
            .Parse(text)
            .Properties()
            .ToDictionary(
                static prize => int.Parse(prize.Name, CultureInfo.InvariantCulture),
                static prize => (int)((JObject)prize.Value).Properties().First().Value
            );
        if (prizes.Count == 0)
            return 0;
        if (prizes.TryGetValue(solved, out var trophies))
            return trophies;
        var (last, repeat) = (prizes.Keys.Max(), NumberOf(call, "reward_level_repeat"));
        return solved > last && repeat > 0 && (solved - last) % repeat == 0 ? prizes[last] : 0;
    }

    private static int NumberOf(Call call, string variable) =>
        int.TryParse(VariableOf(call, variable), CultureInfo.InvariantCulture, out var number) ? number : -1;

    private static string? VariableOf(Call call, string variable) =>
        call.Options.Content.VariableOf(Experiment, variable);

    private static bool MayPlay(Call call) =>
        call.Feature<Players>().LanguageOf(call, call.Player) is LocaleCode.EN or LocaleCode.GB
        || Players.LanguagesOf(call, call.Player).Contains(LocaleCode.EN)
            && OpenedPuzzles.TimeOf(call, NoteOf(Today(call)), Today(call)) is not null;

    private CrosswordBook BookOf(Call call) => _book ??= new(call.Options.Content);
}
