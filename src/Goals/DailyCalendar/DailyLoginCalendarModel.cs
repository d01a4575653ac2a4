using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>The player's week, as the back end told it last.</summary>
public sealed class DailyLoginCalendarModel
{
    /// <summary>Of today among the days.</summary>
    public int CurrentClaimIndex { get; set; }

    /// <summary>How many gifts bring the bonus.</summary>
    public int BonusRewardThreshold { get; set; }

    /// <summary>-1 before the player has looked at the week.</summary>
    public long SecondsUntilNextReward { get; set; }

    public long TimestampWhenLastUpdated { get; set; }
    public List<DailyLoginRewardModel> WeeklyRewardState { get; set; } = [];
    public DailyLoginRewardModel? BonusReward { get; set; }

    /// <summary>The week has come by itself, and the player hasn't closed it.</summary>
    public bool IsOpen { get; set; }

    public void Update(DailyLoginBonusV2FetchResponse response)
    {
        CurrentClaimIndex = response.Index;
        SecondsUntilNextReward = response.SecondsUntilNextReward;
        TimestampWhenLastUpdated = TimeUtils.ServerUnix();
        WeeklyRewardState = [.. (response.CurrentCalendarState ?? []).Select(DailyLoginRewardModel.Of)];
        BonusReward = response.CalendarV2BonusReward is { } bonus ? DailyLoginRewardModel.Of(bonus) : null;
        BonusRewardThreshold = response.CalendarV2BonusReward?.Threshold ?? 0;
    }
}
