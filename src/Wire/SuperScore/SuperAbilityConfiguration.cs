using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SuperAbilityConfiguration : IBonusTileConfiguration
{
    public GoalHookPoints? GoalHookPoints { get; set; }
    public float MaxPointsToActivate { get; set; }
    public int TilesBoostedCount { get; set; } = 2;
    public int BoostedPoints { get; set; } = 1;
}
