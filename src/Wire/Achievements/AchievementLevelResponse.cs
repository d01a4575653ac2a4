/*
 * Carries one achievement level as snake_case JSON, so XpToNextLevel travels as xp_to_next_level;
 * Grant may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementLevelResponse
{
    public int Level { get; set; }

    /// <summary>0 for the last one.</summary>
    public int XpToNextLevel { get; set; }
    public AchievementLevelGrant? Grant { get; set; }
}
