using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementDefinitionTierResponse
{
    /// <summary>The first is 1.</summary>
    public int Index { get; set; }

    /// <summary>From the tier before.</summary>
    public int TargetScore { get; set; }
    public int XpGranted { get; set; }
}
