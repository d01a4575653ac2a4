using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The newest game of a goal, and the best stars of all.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeGoalAttemptMetadata
{
    public long GameId { get; set; }

    /// <summary>By the ids of the players.</summary>
    public Dictionary<string, int>? Scores { get; set; }
    public int Stars { get; set; }
}
