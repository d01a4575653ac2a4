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
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("word_search", call => Show(call, null));
        routes.Hqx.Put("word_search", Complete);
        routes.Hqx.Post("use_power_up", UseHint);
    }

    private Reply Complete(Call call)
    {
        var today = Today(call);
        // Yesterday's still counts.
        if (
            !DateOnly.TryParseExact(call.Question.Query("puzzle_id"), "yyyyMMdd", out var day)
            || day != today && day != today.AddDays(-1)
        )
            return Reply.Refuse(400);
        if (IsSolved(call, day))
            return Show(call, null);
        if (OpenedPuzzles.TimeOf(call, NoteOf(day), day) is null)
            return Reply.Refuse(409);
        call.Data.Run($"insert into word_searches_solved values ({call.Player.Value}, {IdOf(day)})");
        var month = $"{IdOf(day)[..^2]}%";
        var solved = call.Data.Number(
            $"select count(*) from word_searches_solved where player = {call.Player.Value} and day like {month}"
        );
        if (solved >= SearchesOfBadge)
            Badges.Award(call, call.Player, Badges.MonthOfWordSearches);
        return Show(call, GivePrize(call, day));
    }

    /// <summary>After today's comes tomorrow's, whose letters nobody sees yet.</summary>
    private Reply Show(Call call, ProtoWordSearchGrantedRewardsDataResponse? prize)
    {
        var today = Today(call);
        var isSolved = IsSolved(call, today);
        var day = isSolved ? today.AddDays(1) : today;
        if ((_book ??= new(call.Options.Content)).Of(day, LanguageOf(call)) is not { } puzzle)
            return Reply.With(
                new ProtoWordSearchDataResponse
                {
                    ErrorData = new() { FailureMessage = "There is none in this language." },
                }
            );
        if (!isSolved)
            OpenedPuzzles.Note(call, NoteOf(day));
        var tomorrow = Timestamp.FromDateTimeOffset(GameDay.Of(call.Now).AddDays(1));
        return Reply.With(
            new ProtoWordSearchDataResponse
            {
                Data = new()
                {
                    PuzzleData = Describe(puzzle, day, hasLetters: !isSolved),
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

    private static ProtoWordSearchPuzzleData Describe(WordSearchPuzzle puzzle, DateOnly day, bool hasLetters)
    {
        var told = new ProtoWordSearchPuzzleData { Id = IdOf(day), Category = puzzle.Category };
        if (!hasLetters)
            return told;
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

    private static ProtoWordSearchGrantedRewardsDataResponse? GivePrize(Call call, DateOnly day)
    {
        var step = Steps.IndexOf(CountInRound(call));
        if (step < 0)
            return null;
        var granted = call.Feature<Wallet>().Give(call, call.Player, $"{Prize}{step + 1}", $"word search {IdOf(day)}");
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

    private static Reply UseHint(Call call) =>
        call.Question.ReadObject().TextAt("coin_product_identifier") != Hint ? Reply.Refuse(404)
        : call.Feature<Wallet>().Take(call, call.Player, Hint, 1, Wallet.SourceOf(call, "word search hint"))
            ? Reply.With(new { })
        : Reply.Refuse(422);

    private static uint CountInRound(Call call)
    {
        var all = call.Data.Number($"select count(*) from word_searches_solved where player = {call.Player.Value}")
            ?? 0;
        return all == 0 ? 0 : (uint)((all - 1) % Steps[^1]) + 1;
    }

    private static bool IsSolved(Call call, DateOnly day) =>
        call.Data.Number($"select 1 from word_searches_solved where player = {call.Player.Value} and day = {IdOf(day)}")
            is not null;

    private static DateOnly Today(Call call) => DateOnly.FromDateTime(GameDay.Of(call.Now).UtcDateTime);

    private static string NoteOf(DateOnly day) => $"word search {IdOf(day)}";

    private static string IdOf(DateOnly day) => day.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    private static LocaleCode LanguageOf(Call call) =>
        call.Feature<Players>().Find(call, call.Player)?.Locale is { IsValid: true } own ? own.Value : call.Language;
}
