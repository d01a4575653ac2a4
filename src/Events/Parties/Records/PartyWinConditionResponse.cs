using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

/// <summary>What a team needs to win.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyWinConditionResponse
{
    public string? Type { get; set; }

    public long Value { get; set; }
}
