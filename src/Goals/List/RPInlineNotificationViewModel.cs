/*
 * Follows one goal through a banner until its prize is told. ShowNotification picks the reason, on
 * which texts, picture and button depend; OnCtaPress starts the claim and swaps the goal for the
 * bar; GoalsClaimedEvent ends the wait. Then TellOfPrizeLater lets the bar move before TellOfPrize
 * turns the same banner to a new prize, while a streak gets a banner of its own. From press to
 * event, _isClaiming blocks a second claim and holds the prize back.
 */
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>
/// A goal that was reached. Its keys are claimed in the banner and fly to the season's bar; what they open there, and the
/// streak that goes on, are told next.
/// </summary>
public sealed class RPInlineNotificationViewModel
    : StandardInlineNotificationViewModel,
        IEventSubscriber<GoalsClaimedEvent>
{
    /// <summary>
    /// Longer than SecondsOfBar, or the banner would be due to go before the prize could be told.
    /// </summary>
    private const float SecondsToRead = 5;

    /// <summary>The season's bar moves before the player's eyes.</summary>
    private const float SecondsOfBar = 1.5f;

    /// <summary>Longer than any claim takes on a line that isn't down, and enough to go for a prize.</summary>
    private const float SecondsToClaim = 10;

    private RewardsPassInlineNotificationConfig? _config;
    private bool _isClaiming;
    /// <summary>
    /// Taken just before the claim, so that OnEvent can tell whether the streak's day was completed
    /// since then.
    /// </summary>
    private bool _wasStreakDone;
    /// <summary>
    /// How many prizes could be claimed before these keys. With 2 before and 3 after, TellOfPrize
    /// speaks; with 2 still, it stays silent.
    /// </summary>
    private int _prizes;

    [Set, RequireField]
    public DooberingParticleSystem Keys { get; set; } = null!;

    /// <summary>
    /// ShowNotification doesn't choose RewardsReady; only TellOfPrize does, and it leaves the
    /// claimed goal in _config.
    /// </summary>
    public NotificationReason NotificationReason { get; private set; }

    /// <summary>The season's bar, to which the keys fly, in place of the goal.</summary>
    public bool ShouldShowProgressbar { get; private set; }

    public bool ShouldShowStreaksProgressBar => NotificationReason == NotificationReason.StreakProgressed;

    public bool ShouldShowGoal => !ShouldShowProgressbar && !ShouldShowStreaksProgressBar;

    public LocKey Title =>
        LocMain.Key(
            NotificationReason switch
            {
                NotificationReason.Unlocked => "guilds_daily_goal_inline_notification_title",
                NotificationReason.RewardsReady => "season_hud_claim_rewards",
                _ => "pgl_goal_notif_title",
            }
        );

    /// <summary>
    /// The prize is asked for before the goal, as _config still holds the goal when the banner has
    /// turned to the prize.
    /// </summary>
    public string Message =>
        _config is null ? ""
        : NotificationReason == NotificationReason.RewardsReady ? Pass.BestUnclaimedReward?.Name ?? ""
        : IsReached && !KnowsKeys ? LocMain.Text("goals_first_reached")
        : GoalTexts.GetDescriptionForGoal(_config.Goal);

    public LocKey ButtonText =>
        LocMain.Key(
            NotificationReason switch
            {
                NotificationReason.Unlocked => "guilds_daily_goal_inline_notification_cta",
                NotificationReason.RewardsReady => "season_pass_look",
                _ => "pgl_cell_claim",
            }
        );

    public AssetRef<object>? Picture =>
        NotificationReason == NotificationReason.RewardsReady
            ? Pass.BestUnclaimedReward?.Icon
            : AssetRef.Of("stickers/key");

    public int RewardKeys => _config?.Goal.Rewards?.PersonalPoints ?? 0;

    /// <summary>They stand in tiles in place of the picture.</summary>
    public bool IsAboutLetters => NotificationReason == NotificationReason.TileGoalComplete;

    /// <summary>
    /// False for a streak and for a waiting prize, though their goal was reached: it is claimed
    /// already, and OnCtaPress must not claim it again.
    /// </summary>
    public bool IsReached =>
        NotificationReason is NotificationReason.GoalComplete or NotificationReason.TileGoalComplete;

    /// <summary>The player was quicker elsewhere.</summary>
    private bool HasBeenClaimed =>
        _config is { } config
        && IsReached
        && ShouldShowGoal
        && !ModelRoot.PersonalGoalsListManager.IsClaimable(config.Challenge, config.Goal);

    private static bool KnowsKeys =>
        ModelRoot.SeasonNewsUIManager.HasExplainedSeasons || ModelRoot.RewardsPassUIManager.KnowsGoals;

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    public override bool CanShow(StandardInlineNotificationConfig config) =>
        config is RewardsPassInlineNotificationConfig;

    public override void ShowNotification(StandardInlineNotificationConfig config)
    {
        _config = (RewardsPassInlineNotificationConfig)config;
        // The streak is asked for first, because its config carries a goal that is complete and
        // would otherwise pass for GoalComplete.
        NotificationReason =
            _config.ShowStreaksInline ? NotificationReason.StreakProgressed
            : !_config.Goal.IsGoalComplete() ? NotificationReason.Unlocked
            : config.TileWord is not null ? NotificationReason.TileGoalComplete
            : NotificationReason.GoalComplete;
        (ShouldShowProgressbar, _isClaiming) = (false, false);
        // Comes last, so that the base already finds the new reason and the cleared flags.
        base.ShowNotification(config);
    }

    /// <summary>Beside the button, too, he means the prize as long as there is one.</summary>
    public void OnPress()
    {
        if (ShouldShowGoal && IsReached)
            OnCtaPress();
        else
            OnTap();
    }

    public void OnCtaPress()
    {
        if (_config is not { } config || _isClaiming)
            return;
        if (NotificationReason == NotificationReason.RewardsReady)
        {
            OnTap();
            PersonalGoalsTaxonomy.TrackRewardPassRewardsReadyInlineNotifClick();
            ModelRoot.RewardsPassUIManager.ShowPrizes();
            return;
        }
        if (HasBeenClaimed)
        {
            OnTap();
            return;
        }
        PersonalGoalsTaxonomy.TrackInlineCtaClicked(config.Challenge, config.Goal);
        (_wasStreakDone, _prizes) = (IsStreakDone, Pass.Claimables.Count);
        // Claim stands last because it acts: it is called only for a reached goal while claiming
        // is enabled. If it returns false, the bar isn't shown, _isClaiming stays false, and the
        // press goes to OnButtonTapped.
        if (
            !IsReached
            || !ModelRoot.IRAManager.IsGoalClaimingEnabled
            || !ModelRoot.PersonalGoalsListManager.Claim(config.Challenge, config.Goal)
        )
        {
            OnButtonTapped();
            return;
        }
        ModelRoot.PersonalGoalsListUIManager.MarkPersonalGoalsListGameboardInteraction();
        ModelRoot.RewardsPassUIManager.RememberGoals();
        PersonalGoalsTaxonomy.TrackClaimClicked(config.Challenge, config.Goal, "inline");
        PersonalGoalsTaxonomy.TrackClaimButtonClickedFromInline(config.Challenge, config.Goal);
        (ShouldShowProgressbar, _isClaiming) = (true, true);
        NotifyEverything();
        ScheduleToDismiss(SecondsToClaim);
        Keys.SetupParticleSystem();
        ModelRoot.SoundSystem.OnAudioEvent("tierUpDooberFly");
    }

    public void OnEvent(GoalsClaimedEvent eventData)
    {
        // Ends a banner whose goal was claimed elsewhere. The banner's own claim isn't caught
        // here, as the bar has replaced the goal.
        if (HasBeenClaimed)
            OnTap();
        if (!_isClaiming || _config is not { } config)
            return;
        // Cleared before the prize is looked for, since TellOfPrize returns as long as it is set.
        _isClaiming = false;
        ScheduleToDismiss(eventData.HaveCome ? SecondsToRead : 0.3f);
        TellOfPrizeLater();
        if (!_wasStreakDone && IsStreakDone && config.Challenge.Type == ChallengeType.PersonalDailyGoal)
            new RewardsPassInlineNotificationConfig(config.Challenge, config.Goal) { ShowStreaksInline = true }.Show();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GoalsClaimedEvent>(this);
        // The inventory may change after the claim is answered, so both events look for a prize;
        // without the bar the call does nothing.
        Events.Add<InventoryUpdatedEvent>(TellOfPrizeLater);
    }

    private static bool IsStreakDone =>
        Streaks is { IsEnabled: true, TodayStatus: PersonalDailyGoalsStreaksStatus.Completed };

    private void TellOfPrizeLater()
    {
        if (ShouldShowProgressbar)
            Tweens.Call(SecondsOfBar, TellOfPrize).On(this);
    }

    private void TellOfPrize()
    {
        // Checked after the delay, since both events may have scheduled a call: the first to tell
        // of the prize hides the bar, which stops the second.
        if (_isClaiming || !ShouldShowProgressbar || Pass.Claimables.Count <= _prizes)
            return;
        (NotificationReason, ShouldShowProgressbar) = (NotificationReason.RewardsReady, false);
        PersonalGoalsTaxonomy.TrackRewardPassRewardsReadyInlineNotifView();
        NotifyEverything();
        ScheduleToDismiss(SecondsToClaim);
    }
}
