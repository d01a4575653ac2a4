/*
 * Pairs a partial move with the index of its move.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Record.Plain;

public sealed record PendingPartialMove(int MoveIndex, PartialMoveData PartialMoveData) : IPendingPartialMoveData;
