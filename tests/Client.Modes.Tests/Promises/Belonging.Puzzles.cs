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
            root.CrosswordsManager.Model.HelpLeft.Count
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
            root.WordWheelManager.Model.HintsLeft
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
}
