using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementProgressTierResponse
{
    /// <summary>The first is 1.</summary>
    public int Index { get; set; }

    /// <summary>From the first day on.</summary>
    public int CumulativeTargetScore { get; set; }

    /// <summary>Seconds of Unix time; none before it is reached.</summary>
    public string? CompletedAt { get; set; }
}
