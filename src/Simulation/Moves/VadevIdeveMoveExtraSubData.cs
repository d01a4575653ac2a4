using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Simulation.Moves;

/// <summary>What a move of a super-score game carries.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class VadevIdeveMoveExtraSubData
{
    /// <summary>After the move.</summary>
    [JsonProperty("super_ability")]
    public SuperAbilityProgress? SuperAbilityProgress { get; set; }

    /// <summary>What the mystery squares under the move's tiles turned into.</summary>
    [JsonProperty("mystery_roll_deltas")]
    public List<MysteryTileRollData>? MysteryRollData { get; set; }
}
