using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The document that describes the leagues.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsLeaderboardConfigResponse
{
    /// <summary>The lowest first.</summary>
    public List<string>? Tiers { get; set; }

    /// <summary>How many of the first places lead a tier up.</summary>
    public Dictionary<string, int>? PromotionZone { get; set; }

    /// <summary>How many of the last places lead a tier down.</summary>
    public Dictionary<string, int>? DemotionZone { get; set; }
    public int? MaxLeaderboardSize { get; set; }
}
