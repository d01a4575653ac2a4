using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>The player's week.</summary>
public sealed class DailyLoginBonusV2FetchResponse
{
    /// <summary>-1 before the week has begun.</summary>
    [JsonProperty("time_until_next_reward")]
    public int SecondsUntilNextReward { get; set; }

    /// <summary>Of today among the days.</summary>
    [JsonProperty("current_claim_index")]
    public int Index { get; set; }

    [JsonProperty("weekly_calendar_state")]
    public List<DailyLoginV2CalendarReward>? CurrentCalendarState { get; set; }

    [JsonProperty("bonus_weekly_reward")]
    public DailyLoginCalendarV2BonusReward? CalendarV2BonusReward { get; set; }
}
