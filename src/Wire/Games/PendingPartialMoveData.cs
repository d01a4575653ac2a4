using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A power-up step that the back end has not confirmed yet.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PendingPartialMoveData : IPendingPartialMoveData
{
    [JsonProperty("move_num")]
    public int MoveIndex { get; set; }
    public int PartialMoveIndex { get; set; }

    [JsonProperty("partial_data")]
    public PartialMoveData PartialMoveData { get; set; } = new();
}
