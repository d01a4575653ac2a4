/*
 * Holds a board as nested arrays of numbers, empty by default; BoardLayoutConverter writes it as
 * text.
 */
using Lexaloo.Simulation.Board;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class BoardLayout : IBoardLayout
{
    public int[][] Layout { get; set; } = [];
}
