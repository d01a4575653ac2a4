using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>What a week gives besides.</summary>
public sealed class DailyLoginCalendarV2BonusReward : DailyLoginV2CalendarReward
{
    /// <summary>How many of its gifts the player must have taken.</summary>
    [JsonProperty("reward_streak_threshold")]
    public int Threshold { get; set; }
}
