using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the event tells in its configuration.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderChallengeConfigData
{
    public LegendaryLadderChallengeConfig? Config { get; set; }
}
