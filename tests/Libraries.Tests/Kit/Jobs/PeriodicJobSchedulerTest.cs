/*
 * Checks when PeriodicJobScheduler raises OnUpdate. It acts only on a heartbeat, so BeatAfter
 * moves the clock and then pumps, and _calls collects the second at which each call came. Start
 * and Stop return whether they changed anything, and after Dispose a start is refused.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class PeriodicJobSchedulerTest
{
    private readonly ManualTime _time = new();
    private readonly ManualHeartBeat _heartBeat = new();
    private readonly List<int> _calls = [];
    private int _seconds;

    [Fact]
    public void Work_is_called_for_at_the_first_beat_after_each_interval()
    {
        var scheduler = Create(intervalSeconds: 10);

        Assert.True(scheduler.Start());
        Assert.False(scheduler.Start());
        // Beats come at 0, 3, 6 and so on up to 24. The call due at 10 comes at 12, and the next
        // interval counts from there: due at 22, called at 24. Counting from 10 would give 21.
        for (var beat = 0; beat < 9; beat++)
            BeatAfter(beat == 0 ? 0 : 3);

        Assert.Equal([0, 12, 24], _calls);
    }

    [Fact]
    public void The_first_call_can_wait()
    {
        var scheduler = Create(intervalSeconds: 60);
        scheduler.Start(TimeSpan.FromSeconds(5));

        // Beats at 4, 5, 64, 65, 665 and 666. The long gap of 600 seconds brings one call; missed
        // intervals aren't made up for.
        foreach (var step in new[] { 4, 1, 59, 1, 600, 1 })
            BeatAfter(step);

        Assert.Equal([5, 65, 665], _calls);
    }

    [Fact]
    public void A_stopped_scheduler_is_silent_until_it_starts_again()
    {
        var scheduler = Create(intervalSeconds: 1);
        scheduler.Start();
        Assert.True(scheduler.Stop());
        Assert.False(scheduler.Stop());
        BeatAfter(5);
        Assert.Empty(_calls);

        // A new start without a delay calls at the next beat, even though no time passes.
        scheduler.Start();
        BeatAfter(0);
        Assert.Equal([5], _calls);

        scheduler.Dispose();
        BeatAfter(5);
        Assert.Equal([5], _calls);
        Assert.False(scheduler.Start());
        Assert.Equal(PeriodicJobSchedulerState.Stopped, scheduler.State);
    }

    [Fact]
    public void A_failing_handler_does_not_stop_the_others()
    {
        var scheduler = new PeriodicJobScheduler(
            _heartBeat,
            new PeriodicJobSchedulerSettings.Builder().Build()!,
            _time
        );
        // Registered first, so its exception would keep the second handler from running if the
        // scheduler didn't catch it for each handler. The beat at 60 shows that the schedule goes
        // on too.
        scheduler.OnUpdate += (_, _) => throw new InvalidOperationException();
        scheduler.OnUpdate += (_, _) => _calls.Add(_seconds);
        scheduler.Start();

        BeatAfter(0);
        BeatAfter(60);

        Assert.Equal([0, 60], _calls);
    }

    /// <summary>
    /// The builder reports an unusable interval with null, not with an exception.
    /// </summary>
    [Fact]
    public void An_interval_of_nothing_makes_no_settings() =>
        Assert.Null(new PeriodicJobSchedulerSettings.Builder { Interval = TimeSpan.Zero }.Build());

    private PeriodicJobScheduler Create(int intervalSeconds)
    {
        var settings = new PeriodicJobSchedulerSettings { Interval = TimeSpan.FromSeconds(intervalSeconds) };
        var scheduler = new PeriodicJobScheduler(_heartBeat, settings, _time);
        scheduler.OnUpdate += (_, _) => _calls.Add(_seconds);
        return scheduler;
    }

    private void BeatAfter(int step)
    {
        // Moved before the pump, because the handler records _seconds while Pump runs.
        _seconds += step;
        _time.Advance(TimeSpan.FromSeconds(step));
        _heartBeat.Pump();
    }
}
