using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Simulation.Moves;

/// <summary>How far a player has charged the super ability, and how often it has been used.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SuperAbilityProgress
{
    public float CurrentPoints { get; set; }
    public int TotalActivations { get; set; }
}
