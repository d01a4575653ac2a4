using Brisko.ObservableFramework;
using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

public class MomentsTest
{
    private readonly TurnedClock _clock = new("2026-05-01T12:00Z");
    private readonly SchedulerUnsortedList _scheduler;
    private double _elapsed;

    public MomentsTest() => _scheduler = new SchedulerUnsortedList(() => TimeSpan.FromSeconds(_elapsed));

    [Fact]
    public void A_derived_value_changes_when_its_moment_comes()
    {
        using var moments = new Moments(_scheduler);
        var ends = new Observable<long>(TimeUtils.ServerUnix() + 3600);
        var computed = 0;
        using var isOver = new DataFlowFunc<bool>(
            () =>
            {
                computed++;
                return moments.HasCome(ends.Value);
            },
            ends,
            moments
        );

        Pass(3599);
        Assert.False(isOver.Value);
        Pass(1);
        Assert.True(isOver.Value);

        ends.Value += 10;
        Assert.False(isOver.Value);
        Pass(10);
        Assert.True(isOver.Value);

        // Not once a frame.
        Assert.InRange(computed, 4, 10);
    }

    [Fact]
    public void It_changes_at_once_when_the_clock_is_set()
    {
        using var moments = new Moments(_scheduler);
        var ends = TimeUtils.ServerUnix() + 3600;
        using var isOver = new DataFlowFunc<bool>(() => moments.HasCome(ends), moments);

        TimeUtils.ProcessServerDate(TimeUtils.ClientDateTime().AddHours(2));
        Assert.True(isOver.Value);
        TimeUtils.ProcessServerDate(TimeUtils.ClientDateTime());
        Assert.False(isOver.Value);
    }

    [Fact]
    public void Nothing_comes_after_the_end_of_the_owner()
    {
        var moments = new Moments(_scheduler);
        using var isOver = new DataFlowFunc<bool>(() => moments.HasCome(TimeUtils.ServerUnix() + 5), moments);
        var changes = 0;
        moments.Changed += (_, _) => changes++;

        moments.Dispose();
        Pass(10);

        Assert.False(moments.HasCome(long.MaxValue));
        Assert.Equal(0, changes);
    }

    private void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            _clock.Advance(1);
            _elapsed++;
            _scheduler.Update();
        }
    }
}
