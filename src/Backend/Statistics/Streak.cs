using Lexaloo.Common.Time;

namespace Lexaloo.Backend;

/// <summary>Days in a row on which both of two players have moved against each other.</summary>
internal static class Streak
{
    /// <returns>How many days, and when the streak ends unless both move again; none without a streak.</returns>
    public static (int Days, long? Deadline) Of(Call call, HqxId one, HqxId other)
    {
        var today = GameDay.Of(call.Now).ToUnixTimeSeconds();
        // Today still has time.
        var last = CountUpTo(today) > 0 ? today : today - TimeUtils.DayInSeconds;
        var count = CountUpTo(last);
        return (count, count == 0 ? null : last + 2 * TimeUtils.DayInSeconds);

        int CountUpTo(long day) =>
            (int)(
                call.Data.Number(
                    $"""
                    with recursive days (day) as (
                        select {day} union all select day - {TimeUtils.DayInSeconds} from days
                        where exists (
                            select 1 from plays where player = {one.Value} and opponent = {other.Value}
                                and time >= day and time < day + {TimeUtils.DayInSeconds}
                        ) and exists (
                            select 1 from plays where player = {other.Value} and opponent = {one.Value}
                                and time >= day and time < day + {TimeUtils.DayInSeconds}
                        )
                    )
                    select count(*) - 1 from days
                    """
                ) ?? 0
            );
    }
}
