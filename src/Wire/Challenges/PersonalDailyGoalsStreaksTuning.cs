using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>After how many days a streak brings keys, and how often.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PersonalDailyGoalsStreaksTuning
{
    public int MilestoneLength { get; set; }
    public int NumberOfMilestones { get; set; }
    public int KeysRewarded { get; set; }
}
