using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What charges the super ability, and by how much.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class GoalHookPoints
{
    [JsonProperty("moves_played_points")]
    public float MovesPlayed { get; set; }

    [JsonProperty("bonus_tile_points")]
    public float BonusTiles { get; set; }

    [JsonProperty("power_up_points")]
    public float PowerUp { get; set; }
}
