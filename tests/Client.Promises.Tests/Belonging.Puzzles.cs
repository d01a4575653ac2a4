using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Goals;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    /// <summary>For a crossword. What comes too late for one is there for the next.</summary>
    public static readonly Belonging CrosswordHelp = new(
        "crossword help",
        static root =>
            root.CrosswordsManager.CountHelpLeft(CrosswordsUIManager.RevealLetters)
            + (
                root.CrosswordsManager.Model.FilledCells.Exists(static cell =>
                    cell.State == CellLetterState.FilledByReveal
                )
                    ? 1
                    : 0
            ),
        CountPayments
    );

    /// <summary>Paid for, in a wheel or left for the next.</summary>
    public static readonly Belonging WheelHints = new(
        "wheel hints",
        static root =>
            root.WordWheelManager.HintsLeft
            + root.WordWheelManager.Puzzles.Sum(static wheel => wheel.Moves?.Count ?? 0)
            - (root.WordWheelManager.HasSeen(WordWheelFlags.UsedHint) ? 1 : 0),
        CountPayments
    );

    public static readonly Belonging Wheels = new(
        "full wheels",
        static root => root.WordWheelManager.NumComplete,
        static (call, player) =>
            call.Data.Number($"select sum(is_complete) from word_wheels where player = {player.Value}") ?? 0
    );

    public static readonly Belonging DailyBoards = new(
        "daily boards",
        static root => root.DailyChallengeManager.BoardIndex,
        static (call, player) =>
            call.Data.Number($"select count(*) from daily_words where player = {player.Value}") ?? 0
    );

    /// <summary>Of all days, with those that were opened. Whoever has made the points is told so.</summary>
    public static readonly Belonging DailyBoxes = new(
        "boxes of the daily boards",
        static root => root.DailyChallengeManager.IsDailyChallengeCompleted ? 1 : 0,
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from claimables where player = {player.Value} and source like 'daily challenge %'"
            ) ?? 0
    );

    /// <summary>Whole days of them, before their time.</summary>
    public static readonly Belonging EarlyWheels = new(
        "early wheels",
        static root => root.WordWheelManager.Puzzles.Count(static wheel => wheel.PaidToUnlock) / 3,
        static (call, player) =>
            call.Data.Number($"select sum(phases) from word_wheel_events where player = {player.Value}") ?? 0
    );

    /// <summary>This device alone keeps them until all are found.</summary>
    public static readonly Belonging FoundWords = OnDevice("found words", static root =>
        root.WordSearchManager.BoardModel?.WordsFound.Count ?? 0
    );

    public static readonly Belonging WordSearches = new(
        "word searches",
        static root => root.WordSearchManager.Model.NumPuzzlesComplete,
        static (call, player) =>
            call.Data.Number(
                $"""
                select (select count(*) from first_word_searches where player = {player.Value})
                    + (select count(*) from word_searches_solved where player = {player.Value})
                """
            ) ?? 0
    );

    /// <summary>Paid for, whether a letter shows already or not.</summary>
    public static readonly Belonging WordSearchHints = new(
        "word search hints",
        static root =>
            root.WordSearchManager.HintRemainingInventory
            + root.WordSearchManager.HintsLeft
            + (root.WordSearchManager.BoardModel?.HintData.Sum(static hint => hint.Indices.Count) ?? 0),
        CountPayments
    );

    /// <inheritdoc cref="FoundWords"/>
    public static readonly Belonging CrosswordLetters = OnDevice("crossword letters", static root =>
        root.CrosswordsManager.Model.FilledCells.Count
    );

    public static readonly Belonging Crosswords = new(
        "crosswords",
        static root => root.CrosswordsManager.PuzzlesCompleted,
        static (call, player) =>
            call.Data.Number($"select count(*) from crosswords_solved where player = {player.Value}") ?? 0
    );

    private static Belonging OnDevice(string name, Func<ModelRoot, long> count) =>
        new(name, count, (_, _) => count(ModelRoot.Instance!));
}
