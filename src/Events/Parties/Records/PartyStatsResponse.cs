using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

/// <summary>What somebody has done in a match that is over.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyStatsResponse
{
    public HqxId Id { get; set; }

    public int Points { get; set; }

    public int Words { get; set; }

    public int TopScore { get; set; }
}
