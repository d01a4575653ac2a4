/*
 * Holds a freeze's start turn and its squares as number pairs.
 */
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Record.Plain;

public sealed record TileFreeze(int StartTurn, params IReadOnlyList<int[]> CoordinateList) : ITileFreezeInfo;
