using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

public class AlarmTest
{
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

    private void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            _elapsed++;
            _scheduler.Update();
        }
    }
}
