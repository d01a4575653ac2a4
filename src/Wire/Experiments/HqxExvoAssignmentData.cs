using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The variant of an experiment that the player gets.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class HqxExvoAssignmentData
{
    public string? Experiment { get; set; }
    public string? Variant { get; set; }
    public string? EventPayload { get; set; }
    public Dictionary<string, string>? Variables { get; set; }

    /// <summary>Changes of the game's rows while the experiment runs.</summary>
    [JsonProperty("exvo_config")]
    public Dictionary<string, JToken>? ExvoConfig { get; set; }

    public HqxExvoErrorData? Error { get; set; }
}
