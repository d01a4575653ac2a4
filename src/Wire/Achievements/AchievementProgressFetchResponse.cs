/*
 * Wraps the progress in several achievements under the key achievements; the list itself may be
 * null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementProgressFetchResponse
{
    public List<AchievementProgressResponse>? Achievements { get; set; }
}
