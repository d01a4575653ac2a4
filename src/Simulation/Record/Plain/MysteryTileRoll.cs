/*
 * Pairs the coordinates of a square with the bonus type rolled there.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Record.Plain;

public sealed record MysteryTileRoll(int CoordX, int CoordY, BoardBonusTileType Result) : IMysteryTileRollData;
