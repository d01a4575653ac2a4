/*
 * Tells power-up steps from whole moves and picks out the steps of one turn. A step belongs to a
 * turn when the second number of its id equals the move index; GetPartialMovesForIndex applies
 * that test to a move's data. The pre-move and post-move filters split such a list by step type.
 * Null lists stay null, while a list without matches becomes empty.
 */
using System.Globalization;

namespace Lexaloo.Simulation.Moves;

public static partial class MoveUtils
{
    public static bool IsPartialMove(MoveType moveType) =>
        moveType is MoveType.SwapPlus or MoveType.TileBoostStreaks or MoveType.TileBoostPowerup
        || IsVadevIdevePartialMove(moveType);

    public static bool IsVadevIdevePartialMove(MoveType moveType) =>
        moveType is MoveType.SuperAbility or MoveType.PowerfulTile or MoveType.FireTile;

    /// <summary>False, and -1 twice, for a step that has no id of the back end yet.</summary>
    public static bool ExtractMoveAndPartialMoveNumbersFromPartialMoveId(
        string? id,
        out int moveNumber,
        out int partialMoveIndex
    )
    {
        // A null id becomes no parts and fails the length test. "7_12_0" gives move 12, step 0;
        // further parts are ignored.
        var parts = id?.Split('_') ?? [];
        if (
            parts.Length >= 3
            && int.TryParse(parts[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out moveNumber)
            && int.TryParse(parts[2], NumberStyles.Integer, CultureInfo.InvariantCulture, out partialMoveIndex)
        )
            return true;
        // Resets both, since the first number may have parsed before the second failed.
        moveNumber = partialMoveIndex = -1;
        return false;
    }

    /// <summary>The steps of the move's turn; null when the move carries none at all.</summary>
    public static IReadOnlyList<PartialMoveData>? GetPartialMovesForIndex(MoveSubData? data, int moveIndex) =>
        SelectMoveIndex(data?.PartialMoves, moveIndex);

    /// <summary>
    /// A step with a null or unknown type lands here, not among the post-move steps.
    /// </summary>
    public static IReadOnlyList<PartialMoveData>? GetPreMovePartialMoves(IReadOnlyList<PartialMoveData>? steps) =>
        steps?.Where(step => !PartialMoveType.IsPostMove(step.Type)).ToList();

    public static IReadOnlyList<PartialMoveData>? GetPostMovePartialMoves(IReadOnlyList<PartialMoveData>? steps) =>
        steps?.Where(step => PartialMoveType.IsPostMove(step.Type)).ToList();

    /// <summary>The steps of one turn.</summary>
    public static List<PartialMoveData>? SelectMoveIndex(IEnumerable<PartialMoveData>? steps, int moveIndex) =>
        steps
            ?.Where(step =>
                ExtractMoveAndPartialMoveNumbersFromPartialMoveId(step.Id, out var moveNumber, out _)
                && moveNumber == moveIndex
            )
            .ToList();
}
