/*
 * Checks a scheduler that runs actions against a clock supplied as a function. The tests set that
 * clock by hand and call Update, usually through UpdateAt, and the actions write labels into a
 * shared list that shows what ran and in which order. Schedule, Cancel and Next are checked
 * between updates, and also from inside a running action.
 */
using Brisko.Schedulers;

namespace Lexaloo.Tests.Kit;

public class SchedulerTest
{
    private readonly List<string> _ran = [];
    private readonly SchedulerUnsortedList _scheduler;
    private double _seconds;

    /// <summary>
    /// The lambda reads the field at each call, so assigning _seconds moves the scheduler's time.
    /// Nothing runs from that alone; Update has to follow.
    /// </summary>
    public SchedulerTest() => _scheduler = new SchedulerUnsortedList(() => TimeSpan.FromSeconds(_seconds));

    [Fact]
    public void Actions_run_when_the_clock_reaches_them_in_the_order_of_scheduling()
    {
        foreach (var time in new[] { 5, 3, 4 })
            Assert.Equal(ScheduleResult.Scheduled, _scheduler.Schedule(At(time)));

        UpdateAt(2);
        Assert.Empty(_ran);
        UpdateAt(4.5);
        Assert.Equal(["3", "4"], _ran);
        UpdateAt(6);
        UpdateAt(7);
        Assert.Equal(["3", "4", "5"], _ran);
    }

    [Fact]
    public void What_is_due_already_runs_at_once()
    {
        // An action due exactly now counts as due, so Schedule runs it itself without waiting for
        // Update.
        _seconds = 5;

        Assert.Equal(ScheduleResult.Executed, _scheduler.Schedule(At(5)));
        Assert.Equal(["5"], _ran);
        Assert.Equal(CancelResult.WasNotScheduled, _scheduler.Cancel(At(5)));
    }

    [Fact]
    public void A_repeated_action_skips_what_it_missed()
    {
        _seconds = 125;
        // Runs are tied to the grid 100, 110, 120 and so on, not to the time of the last run.
        // Scheduled at 125, it runs once at once and is next due at 130. The update at 161 makes
        // up for 140, 150 and 160 with a single run, and the next is due at 170, not 171.
        var action = new ScheduledAction(Seconds(100), Seconds(10), () => _ran.Add($"{_seconds}"));

        Assert.Equal(ScheduleResult.ExecutedAndScheduled, _scheduler.Schedule(action));
        foreach (var time in new[] { 129, 130, 139, 161, 169, 170 })
            UpdateAt(time);

        Assert.Equal(["125", "130", "161", "170"], _ran);
    }

    [Fact]
    public void A_cancelled_action_does_not_run()
    {
        // Kept in one variable so that separately built ScheduledActions with equal time and
        // delegate match each other. Cancel then removes just one of the two equal entries.
        Action action = () => _ran.Add("twice");
        _scheduler.Schedule(new ScheduledAction(Seconds(1), action));
        _scheduler.Schedule(new ScheduledAction(Seconds(1), action));

        Assert.Equal(CancelResult.Cancelled, _scheduler.Cancel(new ScheduledAction(Seconds(1), action)));
        UpdateAt(1);

        Assert.Equal(["twice"], _ran);
        Assert.Equal(CancelResult.WasNotScheduled, _scheduler.Cancel(new ScheduledAction(Seconds(1), action)));
    }

    [Fact]
    public void Actions_may_cancel_themselves_and_others_and_schedule_new_ones()
    {
        var before = new ScheduledAction(Seconds(9), () => _ran.Add("before"));
        var after = new ScheduledAction(Seconds(1), () => _ran.Add("after"));
        // Assigned before the real value because the lambda below refers to self, and C# demands
        // that a captured variable is assigned first. The lambda sees the later value when it
        // runs.
        ScheduledAction self = default;
        self = new ScheduledAction(Seconds(1), Seconds(1), () =>
        {
            _ran.Add("self");
            // The list changes while Update is working through it: an entry ahead of the running
            // one, the running one itself and one behind it all disappear. "last" must still get
            // its turn, and "after" must not, although it was due.
            _scheduler.Cancel(before);
            _scheduler.Cancel(self);
            _scheduler.Cancel(after);
            _scheduler.Schedule(new ScheduledAction(Seconds(2), () => _ran.Add("new")));
        });
        _scheduler.Schedule(before);
        _scheduler.Schedule(self);
        _scheduler.Schedule(after);
        _scheduler.Schedule(new ScheduledAction(Seconds(1), () => _ran.Add("last")));

        Assert.Equal(Seconds(1), _scheduler.Next);
        UpdateAt(1);
        Assert.Equal(["self", "last"], _ran);
        // The action added during the update is due at 2, so it waits for a later Update.
        Assert.Equal(Seconds(2), _scheduler.Next);
        UpdateAt(10);
        Assert.Null(_scheduler.Next);
        Assert.Equal(["self", "last", "new"], _ran);
    }

    [Fact]
    public void An_action_that_fails_does_not_come_back()
    {
        _scheduler.Schedule(new ScheduledAction(Seconds(1), () => throw new InvalidOperationException()));
        _scheduler.Schedule(At(1));
        _seconds = 1;

        // The exception leaves Update. The second Update must not throw again, so the failed
        // action is gone, and by then the other one has run exactly once.
        Assert.Throws<InvalidOperationException>(_scheduler.Update);
        _scheduler.Update();

        Assert.Equal(["1"], _ran);
    }

    [Fact]
    public void A_period_must_be_longer_than_nothing()
    {
        Assert.Throws<ArgumentException>(() => new ScheduledAction(Seconds(1), TimeSpan.Zero, () => { }));
        Assert.Throws<ArgumentNullException>(() => new ScheduledAction(Seconds(1), null!));
    }

    private static TimeSpan Seconds(double seconds) => TimeSpan.FromSeconds(seconds);

    private ScheduledAction At(double time) => new(Seconds(time), () => _ran.Add($"{time}"));

    private void UpdateAt(double time)
    {
        _seconds = time;
        _scheduler.Update();
    }
}
