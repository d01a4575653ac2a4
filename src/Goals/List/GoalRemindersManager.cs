using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>Tells players who look elsewhere that there are new goals, and that their streak of days is about to end.</summary>
public sealed class GoalRemindersManager : InjectableBase, ILocalNotificationProvider
{
    private const string NewGoals = "new_goals";
    private const string Maintain = "maintain";
    private const string Expiry = "expiry";

    private readonly LocalNotificationManager _reminders;
    private readonly PersonalGoalsListManager _goals;
    private readonly PersonalGoalsListUIManager _list;
    private readonly PersonalDailyGoalsStreakUIManager _streak;
    private readonly RewardsPassManager _pass;
    private readonly ExvoManager _experiments;

    /// <summary>What the plans were made for.</summary>
    private (int Day, bool IsDone, int Streak) _planned;

    public GoalRemindersManager(
        LocalNotificationManager reminders,
        PersonalGoalsListManager goals,
        PersonalGoalsListUIManager list,
        PersonalDailyGoalsStreakUIManager streak,
        RewardsPassManager pass,
        ExvoManager experiments
    )
    {
        (_reminders, _goals, _list) = (reminders, goals, list);
        (_streak, _pass, _experiments) = (streak, pass, experiments);
        reminders.RegisterProvider(LocalNotificationFeature.PersonalGoals, this);
        reminders.RegisterProvider(LocalNotificationFeature.PersonalDailyGoalStreaks, this);
        Init(reminders, goals, list, streak, pass, experiments);
    }

    private bool IsTodayDone => _streak.TodayStatus == PersonalDailyGoalsStreaksStatus.Completed;

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type switch
        {
            NewGoals => Make("pgl_new_goals_notification"),
            Maintain => Make("personal_daily_goals_streaks_maintain_notif", StreakTexts.Days(_streak.CurrentStreak)),
            Expiry => Make("personal_daily_goals_streaks_expiry_notif"),
            _ => null,
        };

    protected override void InitializeInternal()
    {
        Events.Add<ChallengesUpdatedEvent>(PlanAfterChange);
        Events.Add<InventoryUpdatedEvent>(PlanAfterChange);
        Events.Add<RescheduleLocalNotificationsEvent>(Plan);
    }

    protected override void DoLogout() => _planned = default;

    private LocalNotificationConfig Make(string text, params object?[] values) =>
        new()
        {
            Info = new(null, LocMain.Text(text, values)),
            CtaText = LocMain.Text("season_pass_look"),
            SmallIcon = "stickers/key",
            Action = Open,
        };

    private void Open(LocalNotificationIdentifier identifier)
    {
        PersonalGoalsTaxonomy.TrackNotificationClicked(identifier.Type);
        _list.ShowPersonalGoals();
    }

    private void PlanAfterChange()
    {
        var now = (_list.ActiveDailyGoalChallenge?.Id ?? 0, IsTodayDone, _streak.CurrentStreak);
        if (now == _planned)
            return;
        _planned = now;
        Plan();
    }

    private void Plan()
    {
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.PersonalGoals, NewGoals);
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.PersonalDailyGoalStreaks, Maintain);
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.PersonalDailyGoalStreaks, Expiry);
        if (!_pass.HasActiveChallenge || _list.ActiveDailyGoalChallenge is not { } today)
            return;
        PlanNewGoals();
        if (_streak is { IsEnabled: true, CurrentStreak: > 0 })
            PlanStreak(today);
    }

    /// <summary>Once for all that begin together.</summary>
    private void PlanNewGoals()
    {
        var optimization = _experiments.GetOptimization(ExvoOptimizations.PersonalGoalList);
        if (!optimization.IsOn("new_goals_enabled"))
            return;
        var quiet = optimization.GetJSONVariable<QuietHours>("new_goals_notif_schedule");
        var times = _goals
            .PersonalChallenges.Where(static challenge => challenge.StartedAtTimestamp > TimeUtils.ServerUnix())
            .Select(static challenge => DateTimeOffset.FromUnixTimeSeconds(challenge.StartedAtTimestamp).ToLocalTime())
            .Select(time => (quiet?.Leave(time) ?? time).ToUnixTimeSeconds())
            .Distinct();
        foreach (var (time, place) in times.Select(static (time, place) => (time, place)))
            Schedule(LocalNotificationFeature.PersonalGoals, NewGoals, place, time);
    }

    /// <summary>The first is a friendly word, the others are warnings. Who has done today's part hears of tomorrow's.</summary>
    private void PlanStreak(PersonalDailyGoalChallengeModel today)
    {
        var optimization = _experiments.GetOptimization(ExvoOptimizations.DailyGoalStreaks);
        var end = today.EndedAtTimestamp + (IsTodayDone ? TimeUtils.DayInSeconds : 0);
        var minutes = optimization?.GetJSONVariable<int[]>("dg_streak_expiry_notif_minutes") ?? [];
        for (var place = 0; place < minutes.Length; place++)
        {
            var type = place == 0 ? Maintain : Expiry;
            if (optimization.IsOn($"dg_streak_{type}_notif_enabled"))
                Schedule(
                    LocalNotificationFeature.PersonalDailyGoalStreaks,
                    type,
                    place,
                    end - minutes[place] * TimeUtils.MinuteInSeconds
                );
        }
    }

    private void Schedule(LocalNotificationFeature feature, string type, int place, long time)
    {
        if (time <= TimeUtils.ServerUnix())
            return;
        PersonalGoalsTaxonomy.TrackNotificationScheduled(type);
        _reminders.ScheduleLocalNotification(new(new(feature, type, $"{place}"), time));
    }
}
