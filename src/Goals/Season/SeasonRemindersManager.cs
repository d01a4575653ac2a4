using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>
/// Reminds players who look elsewhere of what waits for them in the season: prizes, keys, its end, and that it goes on.
/// </summary>
public sealed class SeasonRemindersManager : InjectableBase, ILocalNotificationProvider
{
    private const string RewardAvailable = "reward_available";
    private const string KeysAvailable = "keys_available";
    private const string EndingSoon = "ending_soon";
    private const string EndingSoonVip = "ending_soon_purchaser";
    private const string Reminder = "reminder";
    private const string ReminderVip = "reminder_purchaser";

    private static readonly LocalNotificationDateJitterConfig Jitter = new(300, 60);

    private readonly LocalNotificationManager _reminders;
    private readonly RewardsPassManager _pass;
    private readonly RewardsPassUIManager _season;
    private readonly PersonalGoalsListUIManager _goals;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;

    /// <summary>What the plans were made for.</summary>
    private (int? Season, bool HasVip, bool IsComplete, int Prizes, int Keys) _planned;

    public SeasonRemindersManager(
        LocalNotificationManager reminders,
        RewardsPassManager pass,
        RewardsPassUIManager season,
        PersonalGoalsListUIManager goals,
        EconomyManager economy,
        ExvoManager experiments,
        DialogManager dialogs,
        NavigationManager navigation
    )
    {
        (_reminders, _pass, _season, _goals) = (reminders, pass, season, goals);
        (_economy, _experiments, _dialogs, _navigation) = (economy, experiments, dialogs, navigation);
        reminders.RegisterProvider(LocalNotificationFeature.SeasonPass, this);
        Init(reminders, pass, season, goals, economy, experiments, dialogs, navigation);
    }

    private ExvoResult? Settings => _experiments.GetOptimization(ExvoOptimizations.SeasonPassNotifications);

    private RewardsPassDooberChallengeModel? Season => _pass.CurrentRewardsPassDooberChallenge;

    private bool IsComplete => Season is { } season && season.Level >= season.LastUsualLevel;

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type switch
        {
            RewardAvailable => Make("season_hud_claim_rewards", () => _season.ShowPrizes()),
            KeysAvailable => Make(
                Season is { LevelTarget: 0 } ? "season_hud_claim_goals" : "season_pass_notif_claim_keys",
                _goals.ShowPersonalGoals
            ),
            EndingSoon => Make("season_pass_notif_tier_complete_upsell", () =>
                ShowLastPrize().DoNotAwait(Log<SeasonRemindersManager>.Instance)
            ),
            EndingSoonVip => Make("season_ends_notification", _goals.ShowPersonalGoals),
            Reminder => Make("season_pass_notif_season_nonpurchaser", _goals.ShowPersonalGoals),
            ReminderVip => Make("season_pass_notif_season_purchaser", _goals.ShowPersonalGoals),
            _ => null,
        };

    protected override void InitializeInternal()
    {
        Events.Add<ChallengesUpdatedEvent>(PlanAfterChange);
        Events.Add<InventoryUpdatedEvent>(PlanAfterChange);
        Events.Add<WarmLaunchedEvent>(Plan);
        Events.Add<RescheduleLocalNotificationsEvent>(Plan);
    }

    protected override void DoLogout() => _planned = default;

    private LocalNotificationConfig Make(string text, Action open) =>
        new()
        {
            Info = new(null, LocMain.Text(text, _pass.Theme.Name)),
            CtaText = LocMain.Text("season_pass_look"),
            SmallIcon = $"{_pass.Theme.Key}/icon",
            // There the season's card says it.
            DisableInlineNotif = _navigation.IsAtGames,
            Action = identifier =>
            {
                RewardsPassTaxonomy.TrackNotificationClicked(identifier.Type);
                open();
            },
        };

    /// <summary>What the gold pass would still bring.</summary>
    private async Task ShowLastPrize()
    {
        _season.ShowPrizes();
        // It would lie below the season.
        await _navigation.WhenNotNavigating;
        if (_pass.IsVipForSale && Season is { } season)
            _dialogs.SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(
                season.RewardsPassChallengeRewards[season.LastUsualLevel]
            );
    }

    private void PlanAfterChange()
    {
        var now = (
            Season?.Id,
            _pass.HasVipForCurrentSeason,
            IsComplete,
            _pass.Claimables.Count,
            _economy.UnclaimedPersonalGoalItems().Count()
        );
        if (now == _planned)
            return;
        _planned = now;
        Plan();
    }

    private void Plan()
    {
        foreach (
            var type in (string[])[RewardAvailable, KeysAvailable, EndingSoon, EndingSoonVip, Reminder, ReminderVip]
        )
            _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.SeasonPass, type);
        if (!_pass.HasActiveChallenge)
            return;
        var now = TimeUtils.ServerUnix();
        if (IsOn("claim_reward_available_enabled") && _pass.Claimables.Count > 0)
            Schedule(RewardAvailable, now + Seconds("claim_reward_period_seconds"));
        if (IsOn("claim_keys_available_enabled"))
            PlanKeys(now);
        PlanEnd(now);
        var hasVip = _pass.HasVipForCurrentSeason;
        if (IsOn(hasVip ? "season_purchaser_enabled" : "season_nonpurchaser_enabled"))
            Schedule(hasVip ? ReminderVip : Reminder, now + Seconds("activity_period_seconds"));
    }

    /// <summary>One reminder before each deadline, but not one after the other.</summary>
    private void PlanKeys(long now)
    {
        var spacing = Seconds("claim_keys_backup_period_seconds");
        var deadlines = _economy
            .UnclaimedPersonalGoalItems()
            .Select(static item =>
                DateTimeOffset.TryParse(item.Data.GoalDeadline, out var end) ? end.ToUnixTimeSeconds() : 0
            )
            .Where(end => end > now)
            .ToList();
        if (deadlines.Count == 0)
            return;
        var times = new List<long>();
        foreach (var time in deadlines.Select(end => end - Seconds("claim_keys_seconds_before_end")).Order())
            if (time >= now + spacing && (times.Count == 0 || time - times[^1] > spacing))
                times.Add(time);
        if (times.Count == 0)
            times.Add(now + spacing);
        for (var place = 0; place < times.Count; place++)
            Schedule(KeysAvailable, times[place], place, Jitter);
    }

    /// <summary>Who has the gold pass hears of all that he would leave there, others of what they could still get.</summary>
    private void PlanEnd(long now)
    {
        var hasVip = _pass.HasVipForCurrentSeason;
        if (!IsOn(hasVip ? "season_end_enabled" : "tier_complete_upsell_enabled") || !hasVip && !IsComplete)
            return;
        var pause = Seconds(hasVip ? "cooldown_purchaser_seconds" : "cooldown_upsell_seconds");
        var first = Math.Max(Season!.EndedAtTimestamp - Seconds("seconds_to_end"), now + pause);
        var place = 0;
        for (var time = first; time < LastTime; time += pause)
        {
            Schedule(hasVip ? EndingSoonVip : EndingSoon, time, place++, Jitter);
            if (pause <= 0)
                return;
        }
    }

    /// <summary>Later there is nothing left to do about it.</summary>
    private long LastTime => Season!.EndedAtTimestamp - Seconds("final_notif_seconds");

    private bool IsOn(string variable) => Settings.IsOn(variable);

    private int Seconds(string variable) => Settings?.GetOrDefaultVariable(variable, 0) ?? 0;

    private void Schedule(string type, long time, int place = 0, LocalNotificationDateJitterConfig? jitter = null)
    {
        if (time > LastTime)
            return;
        RewardsPassTaxonomy.TrackNotificationScheduled(type);
        _reminders.ScheduleLocalNotification(
            new(new(LocalNotificationFeature.SeasonPass, type, $"{place}"), time, jitter)
        );
    }
}
