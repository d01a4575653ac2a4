using Lexaloo.Simulation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Solo;

/// <summary>When a tile boost would help.</summary>
/// <param name="ScoreDelta">By how many points the opponent leads; none reminds nobody.</param>
/// <param name="FlashSoloMinBotDifficulty">Weaker opponents are beaten without it.</param>
/// <param name="MaxTileRackScore">Of all tiles that the player has.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record TileBoostContextualTooltipConfig(
    TileBoostContextualTooltipConfig.Lead? ScoreDelta,
    int FlashSoloMinBotDifficulty,
    int MainSoloMinBotDifficulty,
    int MaxTileRackScore,
    GameType[] EnableGametype
)
{
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    internal sealed record Lead(int MinScore, int MaxScore);
}
