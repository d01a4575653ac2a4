/*
 * Holds the settings of a computer opponent and hands them to the simulation through
 * IGameDataBotConfig. GameDataFields carries one for a game, and LegendaryLadderGameConfigData
 * inherits from it, so a member added here changes the JSON of both.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Opponents;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a computer opponent plays.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class GameDataBotConfig : IGameDataBotConfig
{
    public HqxId? BotId { get; set; }

    /// <summary>This device plays for the opponent.</summary>
    public bool? ClientAuthoritative { get; set; }

    /// <summary>The back end plays for the opponent.</summary>
    public bool? ServerBot { get; set; }

    public long? ThinkTimeSeconds { get; set; }
    public long? GameboardType { get; set; }
    public long? RangeMidpoint { get; set; }
    public long? RangeWidth { get; set; }
    public long? WordCountWeight { get; set; }
    public long? WordLengthWeight { get; set; }
    public long? WordScoreWeight { get; set; }
    public long? WordFamiliarityWeight { get; set; }
    /// <summary>
    /// Familiarity, rarity and definition share one type, so just the key tells them apart.
    /// </summary>
    public WordFamiliarityConfig? WordFamiliarityConfig { get; set; }
    public WordFamiliarityConfig? WordRarityConfig { get; set; }
    public WordFamiliarityConfig? WordDefinitionConfig { get; set; }
    public WordScoreConfig? WordScoreConfig { get; set; }
    public bool? AllowSwap { get; set; }
    /// <summary>
    /// Not nullable: a missing key leaves 0 here, whereas the Adjustment in DifficultyAdjustments
    /// stays null.
    /// </summary>
    public int DifficultyAdjustment { get; set; }
    public DifficultyAdjustments? DifficultyAdjustments { get; set; }
    public int? EnergyCost { get; set; }
}
