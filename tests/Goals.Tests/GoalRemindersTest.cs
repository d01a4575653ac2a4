using Lexaloo.App;
using Lexaloo.Backend;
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
    public void Goals_that_run_already_are_no_news_after_the_quiet_hours_in_which_they_began()
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures().AddStore().AddThemes().AddGoals());
        _ = app.Get<GoalRemindersManager>();
        app.Play();
        app.Until(() => app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        app.Until(() => app.Get<PersonalGoalsListUIManager>().ActiveDailyGoalChallenge is not null);
        var day = app.Get<PersonalGoalsListUIManager>().ActiveDailyGoalChallenge!;
        var began = DateTimeOffset.FromUnixTimeSeconds(day.StartedAtTimestamp).ToLocalTime();
        var next = DateTimeOffset.FromUnixTimeSeconds(TimeUtils.ServerUnix()).ToLocalTime().AddHours(1);
        app.Choose(
            ExvoOptimizations.PersonalGoalList,
            ("new_goals_notif_schedule", $$"""{"dnd_start_hour": {{began.Hour}}, "dnd_end_hour": {{next.Hour}}}""")
        );
        GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
        var news = app.Get<LocalNotificationManager>()
            .Model.Reminders.Where(static reminder => reminder.Identifier.Type == "new_goals")
            .ToList();
        Assert.NotEmpty(news);
        Assert.All(news, reminder => Assert.True(reminder.Date >= day.EndedAtTimestamp));
    }

    [Fact]
    public void New_goals_are_announced_and_a_streak_warns_before_it_ends()
    {
        using var app = new TestApp(static table => table.AddAllBelowFeatures().AddStore().AddThemes().AddGoals());
        _ = app.Get<GoalRemindersManager>();
        _ = app.Get<SeasonRemindersManager>();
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

        var player = app.Get<UserManager>().CurrentUserId;
        app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift"));
        app.Get<EconomyManager>().FetchCurrentUserInventory();
        app.Until(() => Count("reward_available") == 1);
        PlanAnew();
        Assert.Equal((1, 1, 0), (Count("reward_available"), Count("reminder"), Count("ending_soon_purchaser")));
        app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "lxo_vip_pass", "pass"));
        _ = app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        app.Until(() => Count("ending_soon_purchaser") == 1);
        Assert.Equal((0, 1), (Count("reminder"), Count("reminder_purchaser")));
        var end = app.Get<RewardsPassManager>().CurrentRewardsPassDooberChallenge!.EndedAtTimestamp;
        Assert.All(
            reminders.Model.Reminders.Where(static one =>
                one.Identifier.Feature == LocalNotificationFeature.SeasonPass
            ),
            reminder => Assert.True(reminder.Date < end)
        );

        int Count(string type) => reminders.Model.Reminders.Count(reminder => reminder.Identifier.Type == type);

        static void PlanAnew() => GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
    }
}
