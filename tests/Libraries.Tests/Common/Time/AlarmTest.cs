using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

public class AlarmTest
{
    private readonly TurnedClock _clock = new();
    private readonly SchedulerUnsortedList _scheduler;
    private readonly Alarm _alarm;
    private double _elapsed;
    private int _rung;

    public AlarmTest()
    {
        _scheduler = new SchedulerUnsortedList(() => TimeSpan.FromSeconds(_elapsed));
        _alarm = new Alarm(_scheduler);
    }

    [Fact]
    public void It_rings_once_when_its_time_has_come()
    {
        _alarm.Set(TimeSpan.FromSeconds(1000), () => _rung++);
        Pass(999);
        Assert.Equal(0, _rung);
        Pass(1);
        Assert.Equal(1, _rung);
        Pass(1000);
        Assert.Equal((1, null), (_rung, _alarm.Time));
    }

    [Fact]
    public void Whoever_sets_it_again_or_cancels_it_hears_nothing_of_the_time_before()
    {
        _alarm.Set(TimeSpan.FromMinutes(5), () => _rung += 100);
        Pass(90);
        _alarm.Set(TimeSpan.FromMinutes(5), () => _rung++);
        Pass(299);
        Assert.Equal(0, _rung);
        Pass(1);
        Assert.Equal(1, _rung);

        _alarm.Set(TimeSpan.FromMinutes(5), () => _rung++);
        Pass(90);
        _alarm.Cancel();
        Pass(600);
        Assert.Equal(1, _rung);
    }

    [Fact]
    public void A_time_of_the_servers_clock_comes_sooner_or_later_when_that_is_set()
    {
        _alarm.SetFor(TimeUtils.ServerUnixMS() + TimeUtils.HourInMillis, () => _rung++);
        TimeUtils.ProcessServerDate(TimeUtils.ServerDateTime().AddMinutes(-30));
        Pass(5399);
        Assert.Equal(0, _rung);
        Pass(1);
        Assert.Equal(1, _rung);

        _alarm.SetFor(TimeUtils.ServerUnixMS() + TimeUtils.HourInMillis, () => _rung++);
        TimeUtils.ProcessServerDate(TimeUtils.ServerDateTime().AddHours(2));
        Pass(1);
        Assert.Equal(2, _rung);
    }

    [Fact]
    public void Whoever_comes_first_when_two_are_due_or_the_clock_is_set_may_cancel_the_other_or_set_it_anew()
    {
        using var other = new Alarm(_scheduler);
        foreach (var change in (Action[])[other.Cancel, () => other.Set(TimeSpan.FromDays(1), () => _rung += 10)])
        {
            _alarm.Set(TimeSpan.FromMinutes(1), change);
            other.Set(TimeSpan.FromMinutes(1), () => _rung++);
            Pass(90);

            EventHandler<EventArgs?> first = (_, _) => change();
            TimeUtils.ClientServerOffsetMS.Changed += first;
            other.SetFor(TimeUtils.ServerUnixMS() + TimeUtils.HourInMillis, () => _rung++);
            TimeUtils.ProcessServerDate(TimeUtils.ServerDateTime().AddHours(2));
            TimeUtils.ClientServerOffsetMS.Changed -= first;
            Pass(90);
        }
        Assert.Equal(0, _rung);
    }

    [Fact]
    public void Whoever_sets_it_each_time_for_a_moment_that_has_passed_holds_nothing_up()
    {
        SetAgain();
        Assert.Equal(0, _rung);
        Pass(10);
        Assert.Equal(10, _rung);

        void SetAgain() => _alarm.SetFor(TimeUtils.ServerUnixMS() - 1000, () =>
            {
                _rung++;
                SetAgain();
            });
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
