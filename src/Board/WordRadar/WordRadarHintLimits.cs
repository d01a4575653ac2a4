using Newtonsoft.Json;

namespace Lexaloo.Board;

/// <summary>When a player is reminded of the radar.</summary>
/// <param name="MinLead">By how many points the opponent leads.</param>
/// <param name="MinBestScore">Of the best word there is.</param>
internal sealed record WordRadarHintLimits(
    [property: JsonProperty("min_lead")] int MinLead,
    [property: JsonProperty("max_lead")] int MaxLead,
    [property: JsonProperty("wordradar_score_suggestion")] int MinBestScore,
    [property: JsonProperty("enable_gametype")] IReadOnlyList<string>? GameTypes
);
