/*
 * One reward among the IntervalRewards of a ChallengeResponse, which keeps them by a text key.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeIntervalReward
{
    public string? Id { get; set; }
    /// <summary>
    /// Plain text here, not an enum.
    /// </summary>
    public string? Type { get; set; }
    public Badge? Badge { get; set; }
}
