/*
 * Reads what a word wheel record stands for from its points, column, words and promoted count; the
 * tests are independent, so one record can pass several.
 */
namespace Lexaloo.Simulation.Moves;

/// <summary>What a word wheel's records say about a found word.</summary>
public static partial class MoveUtils
{
    public static bool IsValidWordWheelMove(MoveData move) => move.Points > 0;

    public static bool IsBonusWordWheelMove(MoveData move) => move.Points >= 1 && move.FromX < 0;

    public static bool IsOnBoardWordWheelMove(MoveData move) => move.FromX >= 0;

    public static bool IsBonusRewardWordWheelMove(MoveData move) => move.Words is [{ Length: 1 }];

    public static bool IsRepeatWordWheelMove(MoveData move) => move.Promoted > 0;
}
