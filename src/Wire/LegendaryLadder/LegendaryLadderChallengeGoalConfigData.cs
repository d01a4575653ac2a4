/*
 * Describes one level for the wire: its board, shown difficulty, bot's frame and game settings.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A level of the ladder.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderChallengeGoalConfigData
{
    public int DisplayedDifficulty { get; set; }
    public string? BotProfileFrameId { get; set; }

    /// <summary>
    /// The explicit name wins over the snake-case strategy, which would give board_layout. Each row
    /// is an array of its own.
    /// </summary>
    [JsonProperty("layout")]
    public int[][]? BoardLayout { get; set; }

    public LegendaryLadderGameConfigData? Config { get; set; }

    /// <summary>The name of the board.</summary>
    public string? GameboardId { get; set; }
}
