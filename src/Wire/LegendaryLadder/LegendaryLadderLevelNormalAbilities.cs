using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What can be picked before a game.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderLevelNormalAbilities
{
    /// <summary>From 1.</summary>
    public int Level { get; set; }
    public List<LegendaryLadderAbility> Abilities { get; set; } = [];
}
