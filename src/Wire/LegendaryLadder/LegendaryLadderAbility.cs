using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a player has picked, and keeps for the games of his run.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderAbility
{
    public string Id { get; set; } = "";
    public StringEnum<LegendaryLadderAbilityType> Type { get; set; }
    public StringEnum<LegendaryLadderRarity> Rarity { get; set; }
    public int Cap { get; set; }

    /// <summary>Of words in a move, or of letters in a word.</summary>
    public int Length { get; set; }

    [JsonProperty("point_mod")]
    public int Points { get; set; }

    public string? Letter { get; set; }
}
