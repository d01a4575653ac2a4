/*
 * Holds the badges that ChallengeHubletProgressResponse can bring along with a challenge.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeAward
{
    public List<Badge>? Badges { get; set; }
}
