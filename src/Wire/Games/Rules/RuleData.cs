using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A rule that needs no more than its place among the others.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class RuleData : IRuleData
{
    [JsonProperty("first")]
    public bool InsertFirst { get; set; }
}
