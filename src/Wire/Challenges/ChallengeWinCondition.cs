/*
 * Sets the score needed to win beside the current one; either may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeWinCondition
{
    public int? ScoreToWin { get; set; }
    public int? CurrentScore { get; set; }
}
