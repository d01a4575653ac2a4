using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TileFreezeInfo : ITileFreezeInfo
{
    /// <summary>The turn from which the squares are frozen.</summary>
    public int StartTurn { get; set; }

    /// <summary>Pairs of column and row.</summary>
    [JsonProperty("coordinates")]
    public List<int[]>? CoordinateList { get; set; }

    IReadOnlyList<int[]>? ITileFreezeInfo.CoordinateList => CoordinateList;
}
