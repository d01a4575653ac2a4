using System.Globalization;
using Google.Protobuf.WellKnownTypes;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A word search each day. Some of them bring a prize, and after the last prize the count begins anew.</summary>
internal sealed class WordSearches : IBackendFeature
{
    private const int SearchesOfBadge = 12;
    private const string Hint = "word_search_hint_product";
    private const string Prize = "word_search_prize_";

    // Each waits until it is solved, but whoever comes much later gets those of a newer version.
    private const int DaysOfFirst = 60;

    /// <summary>How many bring each prize.</summary>
    private static readonly List<uint> Steps = [3, 7, 12];

    private WordSearchBook? _book;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table word_searches_solved (
                    player integer not null references players on delete cascade,
                    day text not null,
                    primary key (player, day)
                ) without rowid;
                """,
            FirstWordSearches.Schema,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("word_search", call => Show(call, null));
        routes.Hqx.Put("word_search", Complete, changes: HubletChangedElsewhereResponse.Puzzles);
        routes.Hqx.Post("use_power_up", UseHint);
    }

    private Reply Complete(Call call)
    {
        if (FirstWordSearches.Read(call.Question.Query("puzzle_id")) is { } first)
            return CompleteFirst(call, first);
        if (!DateOnly.TryParseExact(call.Question.Query("puzzle_id"), "yyyyMMdd", out var day) || day > Today(call))
            return Reply.Refuse(400);
        if (IsSolved(call, day))
            return Show(call, null);
        if (
            OpenedPuzzles.TimeOf(call, NoteOf(IdOf(day)), day) is not { } opened
            || !InTime.Counts(call, opened, GameDay.Of(day).AddDays(1))
        )
            return Reply.Refuse(409);
        call.Data.Run($"insert into word_searches_solved values ({call.Player.Value}, {IdOf(day)})");
        call.Tell(new PuzzleSolved(call.Player, InTime.MomentOf(call, GameDay.Of(day).AddDays(1)), IsWordSearch: true));
        var month = $"{IdOf(day)[..^2]}%";
        var solved = call.Data.Number(
            $"select count(*) from word_searches_solved where player = {call.Player.Value} and day like {month}"
        );
        if (solved >= SearchesOfBadge)
            Badges.Award(call, call.Player, Badges.MonthOfWordSearches);
        return Show(call, GivePrize(call, IdOf(day)));
    }

    private Reply CompleteFirst(Call call, int number)
    {
        // The puzzle's end was told before, and only the answer was lost.
        if (number < FirstWordSearches.Count(call))
            return Show(call, null);
        if (FirstWordSearches.FindNext(call) != number || FirstWordSearches.OpensAt(call) is not null)
            return Reply.Refuse(400);
        if (OpenedPuzzles.TimeOf(call, NoteOf(FirstWordSearches.IdOf(number)), Today(call)) is not { } opened)
            return Reply.Refuse(409);
        var time = InTime.MomentOf(call, call.Question.QueryNumber("time"), opened, DateTimeOffset.MaxValue);
        FirstWordSearches.Solve(call, number, time);
        call.Tell(new PuzzleSolved(call.Player, time, IsWordSearch: true));
        return Show(
            call,
            GivePrize(call, FirstWordSearches.IdOf(number)),
            isLastOfFirst: FirstWordSearches.FindNext(call) is null
        );
    }

    /// <summary>After today's comes tomorrow's, whose letters nobody sees yet.</summary>
    private Reply Show(Call call, ProtoWordSearchGrantedRewardsDataResponse? prize, bool isLastOfFirst = false)
    {
        if (FirstWordSearches.FindNext(call) is { } number)
            return ShowFirst(call, number, prize);
        var today = Today(call);
        var isSolved = IsSolved(call, today) || FirstWordSearches.HaveEndedToday(call);
        var day = isSolved ? today.AddDays(1) : today;
        if (FindPuzzle(call, day) is not { } puzzle)
            return None;
        if (!isSolved)
            OpenedPuzzles.Note(call, NoteOf(IdOf(day)));
        var tomorrow = Timestamp.FromDateTimeOffset(GameDay.Of(call.Now).AddDays(1));
        return Reply.With(
            new ProtoWordSearchDataResponse
            {
                Data = new()
                {
                    PuzzleData = Describe(call, puzzle, IdOf(day), hasLetters: !isSolved),
                    CompletedAllNewPlayerPuzzles = isLastOfFirst,
                    Progress = CountInRound(call),
                    RewardThresholds = { Steps },
                    RewardsGranted = prize,
                    LockedUntilTimestamp = isSolved ? tomorrow : null,
                    RolloverTimestamp = tomorrow,
                    IsOnCurrentUserVariant = true,
                },
            }
        );
    }

    private WordSearchPuzzle? FindPuzzle(Call call, DateOnly day)
    {
        var language = LanguageOf(call);
        return (_book ??= new(call.Options.Content)).Of(day, language) is { } puzzle
            ? KeptPuzzles.Keep(call, $"{NoteOf(IdOf(day))} {language}", GameDay.Of(day).AddDays(1), puzzle)
            : null;
    }

    private Reply ShowFirst(Call call, int number, ProtoWordSearchGrantedRewardsDataResponse? prize)
    {
        var language = LanguageOf(call);
        if ((_book ??= new(call.Options.Content)).First(number, language) is not { } made)
            return None;
        var name = $"{NoteOf(FirstWordSearches.IdOf(number))} {language}";
        var puzzle = KeptPuzzles.Keep(call, name, call.Now.AddDays(DaysOfFirst), made);
        var opensAt = FirstWordSearches.OpensAt(call);
        if (opensAt is null)
            OpenedPuzzles.Note(call, NoteOf(FirstWordSearches.IdOf(number)));
        return Reply.With(
            new ProtoWordSearchDataResponse
            {
                Data = new()
                {
                    PuzzleData = Describe(call, puzzle, FirstWordSearches.IdOf(number), hasLetters: opensAt is null),
                    Progress = CountInRound(call),
                    RewardThresholds = { Steps },
                    RewardsGranted = prize,
                    LockedUntilTimestamp = opensAt is { } time ? Timestamp.FromDateTimeOffset(time) : null,
                },
            }
        );
    }

    private static Reply None =>
        Reply.With(
            new ProtoWordSearchDataResponse { ErrorData = new() { FailureMessage = "There is none in this language." } }
        );

    private static ProtoWordSearchPuzzleData Describe(Call call, WordSearchPuzzle puzzle, string id, bool hasLetters)
    {
        var told = new ProtoWordSearchPuzzleData { Id = id, Category = puzzle.Category };
        if (!hasLetters)
            return told;
        // Each category has several puzzles.
        var category = puzzle.Id.Split('_')[0];
        if (
            call.Options.Content.Rows<WordSearchLook>().FirstOrDefault(look => look.Categories.Contains(category)) is
            { } look
        )
            told.Theme = new() { ColorThemeKey = look.Id };
        told.WordsToFind.Add(puzzle.Words);
        told.GameBoard = new()
        {
            Rows =
            {
                puzzle.Rows.Select(static row => new ProtoWordSearchGameBoard.Types.WordSearchRows
                {
                    Columns = { row.Select(static letter => $"{letter}") },
                }),
            },
        };
        return told;
    }

    private static ProtoWordSearchGrantedRewardsDataResponse? GivePrize(Call call, string id)
    {
        var step = Steps.IndexOf(CountInRound(call));
        if (step < 0)
            return null;
        var granted = call.Feature<Wallet>().Give(call, call.Player, $"{Prize}{step + 1}", $"word search {id}");
        return new()
        {
            PackageProducts =
            {
                granted.Products.Select(static line => new ProtoWordSearchPackageProductResponse
                {
                    ProductIdentifier = line.ProductIdentifier,
                    ProductType = line.ProductType.Value.GetEnumStringValue(),
                    Quantity = (uint)line.Quantity,
                }),
            },
        };
    }

    /// <summary>Who has none names the package in which he buys it.</summary>
    private static Reply UseHint(Call call)
    {
        var asked = call.Question.ReadObject();
        if (asked.TextAt("coin_product_identifier") != Hint)
            return Reply.Refuse(404);
        var (wallet, source) = (call.Feature<Wallet>(), Wallet.SourceOf(call, "word search hint"));
        var price = asked.TextAt("package_identifier") is { } id ? PriceOfHint(call, id) : null;
        if (
            !wallet.Take(call, call.Player, Hint, 1, source)
            && !(price is { } coins && wallet.Take(call, call.Player, Wallet.Coins, coins, source))
        )
            return Reply.Refuse(422);
        return Reply.With(new UsedHintResponse { CoinBalance = wallet.Count(call, call.Player, Wallet.Coins) });
    }

    /// <returns>None for what isn't a single hint.</returns>
    private static int? PriceOfHint(Call call, string package) =>
        call.Feature<Packages>().Find(call, package)?.Package
            is { CoinCost: { } price, PackageProducts: [{ ProductIdentifier: Hint, Quantity: 1 }] }
            ? price
            : null;

    private static uint CountInRound(Call call)
    {
        var all =
            FirstWordSearches.Count(call)
            + (call.Data.Number($"select count(*) from word_searches_solved where player = {call.Player.Value}") ?? 0);
        return all == 0 ? 0 : (uint)((all - 1) % Steps[^1]) + 1;
    }

    private static bool IsSolved(Call call, DateOnly day) =>
        call.Data.Number($"select 1 from word_searches_solved where player = {call.Player.Value} and day = {IdOf(day)}")
            is not null;

    private static DateOnly Today(Call call) => DateOnly.FromDateTime(GameDay.Of(call.Now).UtcDateTime);

    private static string NoteOf(string id) => $"word search {id}";

    private static string IdOf(DateOnly day) => day.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    private static LocaleCode LanguageOf(Call call) => call.Feature<Players>().LanguageOf(call, call.Player);
}
