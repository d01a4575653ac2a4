/*
 * Carries a move's mystery tile rolls, given singly or as a list.
 */
namespace Lexaloo.Simulation.Record.Plain;

public sealed record SuperScoreMoveData(params IReadOnlyList<IMysteryTileRollData> MysteryRollData)
    : IVadevIdeveMoveExtraSubData;
