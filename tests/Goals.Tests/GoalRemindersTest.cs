using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Goals;

public sealed class GoalRemindersTest
{
    [Theory]
    [InlineData(22, 8, "2026-01-31T23:00", "2026-02-01T08:00")]
    [InlineData(22, 8, "2026-02-01T03:00", "2026-02-01T08:00")]
    [InlineData(22, 8, "2026-02-01T08:00", "2026-02-01T08:00")]
    [InlineData(22, 8, "2026-02-01T12:00", "2026-02-01T12:00")]
    [InlineData(1, 6, "2026-02-01T03:30", "2026-02-01T06:00")]
    [InlineData(1, 6, "2026-02-01T00:30", "2026-02-01T00:30")]
    public void Nobody_is_told_anything_in_quiet_hours(int from, int to, string time, string expected) =>
        Assert.Equal(DateTimeOffset.Parse(expected), new QuietHours(from, to).Leave(DateTimeOffset.Parse(time)));

    [Fact]
    public void New_goals_are_announced_and_a_streak_warns_before_it_ends()
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures().AddStore().AddGoals());
        _ = app.Get<GoalRemindersManager>();
        var reminders = app.Get<LocalNotificationManager>();
        app.Play();
        app.Until(() => app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        app.Until(() => app.Get<PersonalGoalsListUIManager>().ActiveDailyGoalChallenge is not null);
        PlanAnew();
        Assert.True(Count("new_goals") > 1);
        Assert.Equal(0, Count("expiry"));

        var streak = app.Get<PersonalGoalsListUIManager>().ActiveDailyGoalChallenge!.Streak!;
        (streak.CurrentStreak, streak.LastStreakTimestamp) = (3, TimeUtils.ServerUnix());
        PlanAnew();
        Assert.Equal((1, 1), (Count("maintain"), Count("expiry")));
        Assert.All(reminders.Model.Reminders, reminder => Assert.True(reminder.Date > TimeUtils.ServerUnix()));

        int Count(string type) => reminders.Model.Reminders.Count(reminder => reminder.Identifier.Type == type);

        static void PlanAnew() => GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
    }
}
