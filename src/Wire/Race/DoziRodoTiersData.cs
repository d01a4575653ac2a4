using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DoziRodoTiersData
{
    /// <summary>So many points a move needs for a step.</summary>
    public int MoveThreshold { get; set; }

    [JsonProperty("goal")]
    public int DashPointGoal { get; set; }

    /// <summary>The package that the winner gets.</summary>
    public string Reward { get; set; } = "";
}
