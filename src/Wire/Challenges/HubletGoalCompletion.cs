/*
 * Identifies the goal by its challenge, its type and the value to reach.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A goal has just been reached.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class HubletGoalCompletion
{
    public long ChallengeId { get; set; }
    public long ValueToReach { get; set; }
    /// <summary>
    /// Plain text, whereas ChallengeProgress holds its type as an enum.
    /// </summary>
    public string? Type { get; set; }
    public string? Subtype { get; set; }
}
