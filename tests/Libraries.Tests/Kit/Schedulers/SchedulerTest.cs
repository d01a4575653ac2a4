using Brisko.Schedulers;

namespace Lexaloo.Tests.Kit;

public class SchedulerTest
{
    private readonly List<string> ran = [];
    private readonly SchedulerUnsortedList scheduler;
    private double seconds;

    public SchedulerTest() => scheduler = new SchedulerUnsortedList(() => TimeSpan.FromSeconds(seconds));

    [Fact]
    public void Actions_run_when_the_clock_reaches_them_in_the_order_of_scheduling()
    {
        foreach (var time in new[] { 5, 3, 4 })
            Assert.Equal(ScheduleResult.Scheduled, scheduler.Schedule(At(time)));

        UpdateAt(2);
        Assert.Empty(ran);
        UpdateAt(4.5);
        Assert.Equal(["3", "4"], ran);
        UpdateAt(6);
        UpdateAt(7);
        Assert.Equal(["3", "4", "5"], ran);
    }

    [Fact]
    public void What_is_due_already_runs_at_once()
    {
        seconds = 5;

        Assert.Equal(ScheduleResult.Executed, scheduler.Schedule(At(5)));
        Assert.Equal(["5"], ran);
        Assert.Equal(CancelResult.WasNotScheduled, scheduler.Cancel(At(5)));
    }

    [Fact]
    public void A_repeated_action_skips_what_it_missed()
    {
        seconds = 125;
        var action = new ScheduledAction(Seconds(100), Seconds(10), () => ran.Add($"{seconds}"));

        Assert.Equal(ScheduleResult.ExecutedAndScheduled, scheduler.Schedule(action));
        foreach (var time in new[] { 129, 130, 139, 161, 169, 170 })
            UpdateAt(time);

        Assert.Equal(["125", "130", "161", "170"], ran);
    }

    [Fact]
    public void A_cancelled_action_does_not_run()
    {
        Action action = () => ran.Add("twice");
        scheduler.Schedule(new ScheduledAction(Seconds(1), action));
        scheduler.Schedule(new ScheduledAction(Seconds(1), action));

        Assert.Equal(CancelResult.Cancelled, scheduler.Cancel(new ScheduledAction(Seconds(1), action)));
        UpdateAt(1);

        Assert.Equal(["twice"], ran);
        Assert.Equal(CancelResult.WasNotScheduled, scheduler.Cancel(new ScheduledAction(Seconds(1), action)));
    }

    [Fact]
    public void Actions_may_cancel_themselves_and_others_and_schedule_new_ones()
    {
        var before = new ScheduledAction(Seconds(9), () => ran.Add("before"));
        var after = new ScheduledAction(Seconds(1), () => ran.Add("after"));
        ScheduledAction self = default;
        self = new ScheduledAction(Seconds(1), Seconds(1), () =>
        {
            ran.Add("self");
            scheduler.Cancel(before);
            scheduler.Cancel(self);
            scheduler.Cancel(after);
            scheduler.Schedule(new ScheduledAction(Seconds(2), () => ran.Add("new")));
        });
        scheduler.Schedule(before);
        scheduler.Schedule(self);
        scheduler.Schedule(after);
        scheduler.Schedule(new ScheduledAction(Seconds(1), () => ran.Add("last")));

        UpdateAt(1);
        Assert.Equal(["self", "last"], ran);
        UpdateAt(10);
        Assert.Equal(["self", "last", "new"], ran);
    }

    [Fact]
    public void An_action_that_fails_does_not_come_back()
    {
        scheduler.Schedule(new ScheduledAction(Seconds(1), () => throw new InvalidOperationException()));
        scheduler.Schedule(At(1));
        seconds = 1;

        Assert.Throws<InvalidOperationException>(scheduler.Update);
        scheduler.Update();

        Assert.Equal(["1"], ran);
    }

    [Fact]
    public void A_period_must_be_longer_than_nothing()
    {
        Assert.Throws<ArgumentException>(() => new ScheduledAction(Seconds(1), TimeSpan.Zero, () => { }));
        Assert.Throws<ArgumentNullException>(() => new ScheduledAction(Seconds(1), null!));
    }

    private static TimeSpan Seconds(double seconds) => TimeSpan.FromSeconds(seconds);

    private ScheduledAction At(double time) => new(Seconds(time), () => ran.Add($"{time}"));

    private void UpdateAt(double time)
    {
        seconds = time;
        scheduler.Update();
    }
}
