/*
 * Carries the retry part of DifficultyAdjustments; null marks a number that was not given.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class RetryConfig
{
    public int? Attempts { get; set; }
    public int? Adjustment { get; set; }
    public int? MaximumAdjustment { get; set; }
}
