using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a game of the run ended.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderCurrentRunScores
{
    public long GameId { get; set; }

    /// <summary>By the ids of the players.</summary>
    public Dictionary<string, int> Scores { get; set; } = [];
}
