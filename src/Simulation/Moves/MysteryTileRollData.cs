/*
 * Pairs a board square with the bonus type rolled for it, under short JSON names.
 */
using Lexaloo.Simulation.Board;
using Newtonsoft.Json;

namespace Lexaloo.Simulation.Moves;

public sealed record MysteryTileRollData(
    [property: JsonProperty("x")] int CoordX,
    [property: JsonProperty("y")] int CoordY,
    [property: JsonProperty("result")] BoardBonusTileType Result
);
