using Lexaloo.Simulation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Board;

/// <summary>When a player is reminded of the radar.</summary>
/// <param name="ScoreDelta">By how many points the opponent leads; none reminds nobody.</param>
/// <param name="MinSuggestions">How many squares the radar would light.</param>
/// <param name="WordradarScoreSuggestion">What the best word would bring.</param>
/// <param name="EnableGametype">Other games have no such reminder.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record WordRadarContextualTooltipConfig(
    WordRadarContextualTooltipConfig.Lead? ScoreDelta,
    int MinSuggestions,
    int WordradarScoreSuggestion,
    IReadOnlyDictionary<GameType, WordRadarContextualTooltipConfig.Game>? EnableGametype
)
{
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    internal sealed record Lead(int MinScore, int MaxScore);

    /// <param name="MinMoves">Of the player.</param>
    /// <param name="TileRemainingCount">At most so many are left for him; none or less than 0 for any number.</param>
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    internal sealed record Game(int MinMoves, int? TileRemainingCount);
}
