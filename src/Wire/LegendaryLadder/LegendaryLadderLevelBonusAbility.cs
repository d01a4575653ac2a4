using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the player got for beating an opponent.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderLevelBonusAbility
{
    /// <summary>The opponent's, from 1.</summary>
    public int Level { get; set; }
    public LegendaryLadderAbility? Ability { get; set; }
}
