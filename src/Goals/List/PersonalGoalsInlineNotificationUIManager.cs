using Brisko.Schedulers;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Goals;

/// <summary>Tells by a banner that a goal was reached. Its button brings the keys.</summary>
public sealed class PersonalGoalsInlineNotificationUIManager
    : InjectableBase,
        IEventSubscriber<GoalCompletedHubletEvent>
{
    /// <summary>So long the board shows the move.</summary>
    private static readonly TimeSpan Move = TimeSpan.FromSeconds(3);

    private readonly PersonalGoalsListManager _goals;
    private readonly PersonalGoalsListUIManager _list;
    private readonly RewardsPassManager _pass;
    private readonly NavigationManager _navigation;
    private readonly IRAManager _switches;
    private readonly Scheduler _scheduler;
    private readonly SoundSystem _sounds;
    private readonly EventSubscriptions _events = new();

    public PersonalGoalsInlineNotificationUIManager(
        PersonalGoalsListManager goals,
        PersonalGoalsListUIManager list,
        RewardsPassManager pass,
        NavigationManager navigation,
        IRAManager switches,
        Scheduler scheduler,
        SoundSystem sounds
    )
    {
        (_goals, _list, _pass) = (goals, list, pass);
        (_navigation, _switches, _scheduler, _sounds) = (navigation, switches, scheduler, sounds);
        Init(goals, list, pass, navigation, switches);
    }

    public void OnEvent(GoalCompletedHubletEvent eventData)
    {
        if (!_pass.HasActiveChallenge || Find(eventData.Goal) is not { } found)
            return;
        PersonalGoalsTaxonomy.TrackGoalComplete(found.Challenge, found.Goal);
        var wait = _navigation.IsOnGameboardRoute ? Move : TimeSpan.Zero;
        _scheduler.Schedule(new ScheduledAction(_scheduler.Elapsed + wait, () => Show(found)));
    }

    /// <summary>Tells members of a club that one of the day's goals is about it.</summary>
    /// <returns>Whether there is such a goal, and still something to do for it.</returns>
    public bool TryShowGuildsDailyGoalUnlockedInlineNotification()
    {
        if (
            !_pass.HasActiveChallenge
            || _goals.PersonalChallenges.FirstOrDefault(static challenge =>
                challenge is { Type: ChallengeType.PersonalDailyGoal, IsActive: true }
            )
                is not { } challenge
            || challenge.Progress?.Find(static goal => goal is { IsClubGoal: true, Completed: false }) is not { } goal
        )
            return false;
        var found = new PersonalChallengeGoalDefinition(challenge, goal);
        Dispatch(
            found,
            "guilds_daily_goal_inline_notification_title",
            "guilds_daily_goal_inline_notification_cta",
            () => _list.ShowPersonalGoals(found)
        );
        return true;
    }

    protected override void InitializeInternal() => _events.Add<GoalCompletedHubletEvent>(this);

    protected override void DeInitializeInternal() => _events.End();

    /// <summary>Goals of one kind differ in what they are about, or in their number.</summary>
    private PersonalChallengeGoalDefinition? Find(HubletGoalCompletion told) =>
        _goals.PersonalChallenges.FirstOrDefault(challenge => challenge.Id == told.ChallengeId) is { } challenge
        && challenge.Progress?.Find(goal =>
            goal.Type == told.Type.StringEnumOrDefault<ChallengeGoalType>()
            && goal.SubTypeString == told.Subtype
            && goal.GoalValue == told.ValueToReach
        )
            is { } reached
            ? new(challenge, reached)
            : null;

    private void Show(PersonalChallengeGoalDefinition found)
    {
        // Who looks at the list sees it there, and may have been quicker.
        if (
            _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.RewardsPass
            || !_goals.IsClaimable(found.Challenge, found.Goal)
        )
            return;
        Dispatch(found, "pgl_goal_notif_title", "pgl_cell_claim", () => HandleCtaClicked(found));
    }

    private static void Dispatch(
        PersonalChallengeGoalDefinition found,
        string titleLocKey,
        string ctaTextLocKey,
        Action clickHandler
    )
    {
        PersonalGoalsTaxonomy.TrackInlineViewed(found.Challenge, found.Goal);
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new PretranslatedInlineNotificationConfig
                {
                    TitleLocKey = titleLocKey,
                    MessageText = GoalTexts.GetDescriptionForGoal(found.Goal),
                    CtaTextLocKey = ctaTextLocKey,
                    Icon = AssetRef.Of("stickers/key"),
                    ClickHandler = clickHandler,
                }
            )
        );
    }

    private void HandleCtaClicked(PersonalChallengeGoalDefinition found)
    {
        PersonalGoalsTaxonomy.TrackInlineCtaClicked(found.Challenge, found.Goal);
        if (!_switches.IsGoalClaimingEnabled)
            _list.ShowPersonalGoals(found);
        else if (_goals.Claim(found.Challenge, found.Goal))
            _sounds.OnAudioEvent("tierUpDooberFly");
    }
}
