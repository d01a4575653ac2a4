using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the back end tells at once when a challenge moves on.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeHubletProgressResponse
{
    public const string Progression = "challenge_progression";
    public const string Completion = "challenge_completion";

    [JsonProperty("event")]
    public string? ChallengeEvent { get; set; }

    public ChallengeResponse? Challenge { get; set; }
    public ChallengeAward? Award { get; set; }
}
