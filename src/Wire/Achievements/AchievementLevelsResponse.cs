/*
 * Wraps the achievement levels in an object, under the key levels, instead of a bare array.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementLevelsResponse
{
    public List<AchievementLevelResponse>? Levels { get; set; }
}
