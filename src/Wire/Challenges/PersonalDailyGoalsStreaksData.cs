using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>On how many days in a row the player has claimed a daily goal.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PersonalDailyGoalsStreaksData
{
    public int CurrentStreak { get; set; }
    public long LastStreakTimestamp { get; set; }
    public PersonalDailyGoalsStreaksTuning? Tuning { get; set; }
}
