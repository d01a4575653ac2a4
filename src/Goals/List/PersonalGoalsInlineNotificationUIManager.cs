using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>Tells by a banner that a goal was reached. Its button brings the keys.</summary>
public sealed class PersonalGoalsInlineNotificationUIManager
    : InjectableBase,
        IEventSubscriber<GoalCompletedHubletEvent>
{
    /// <summary>Twice as long as others: there is something to be had in it.</summary>
    private const float SecondsToClaim = 12;

    /// <summary>In seconds. Of what is reached meanwhile the number at the goals tells: he has come for words.</summary>
    private const int UntilNextTold = 600;

    private readonly PersonalGoalsListManager _goals;
    private readonly PersonalGoalsListUIManager _list;
    private readonly RewardsPassManager _pass;
    private readonly NavigationManager _navigation;
    private readonly DialogManager _dialogs;
    private readonly PlayerStatsManager _statistics;

    /// <summary>The keys of these goals may still be on their way.</summary>
    private readonly List<PersonalChallengeGoalDefinition> _reached = [];

    /// <summary>That of the last banner.</summary>
    private PersonalChallengeGoalDefinition? _told;
    private long _toldAt;

    public PersonalGoalsInlineNotificationUIManager(
        PersonalGoalsListManager goals,
        PersonalGoalsListUIManager list,
        RewardsPassManager pass,
        NavigationManager navigation,
        DialogManager dialogs,
        PlayerStatsManager statistics
    )
    {
        (_goals, _list, _pass) = (goals, list, pass);
        (_navigation, _dialogs, _statistics) = (navigation, dialogs, statistics);
        Init(goals, list, pass, navigation, dialogs, statistics);
    }

    public void OnEvent(GoalCompletedHubletEvent eventData)
    {
        if (!_pass.HasActiveChallenge || Find(eventData.Goal) is not { } found)
            return;
        PersonalGoalsTaxonomy.TrackGoalComplete(found.Challenge, found.Goal);
        PersonalDailyGoalsStreaksTaxonomy.TrackGoalComplete();
        _reached.Add(found);
        ShowReached();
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
        Dispatch(found);
        return true;
    }

    protected override void InitializeInternal()
    {
        Events.Add<GoalCompletedHubletEvent>(this);
        Events.Add<InventoryUpdatedEvent>(ShowReached);
    }

    protected override void DoLogout()
    {
        _reached.Clear();
        (_told, _toldAt) = (null, 0);
    }

    /// <summary>That of the season, or of the board.</summary>
    private bool IsListOpen =>
        _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.RewardsPass
        || _dialogs.DialogStack.GetDialog<PersonalGoalsListGameboardDialogViewModel>() is not null;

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

    /// <summary>A new player's first games begin before he knows what goals are. He hears of it after a word.</summary>
    private bool IsTooEarly(PersonalChallengeGoalDefinition found) =>
        found.Goal.Type
            is ChallengeGoalType.NewGamesCreated
                or ChallengeGoalType.NewPeople
                or ChallengeGoalType.DiscoverGamesCreated
        && _statistics.GetLoggedInUserStats() is not { AllTotalMoves: > 0 };

    private void ShowReached()
    {
        foreach (var found in _reached.Where(found => IsClaimable(found) && !IsTooEarly(found)).ToList())
        {
            _reached.Remove(found);
            // Who looks at the list sees it there, also when other banners have kept this one waiting until then.
            if (!IsListOpen)
                Dispatch(found, () => !IsListOpen && IsClaimable(found) && !HasHeardOfAnother(found));
        }
    }

    /// <summary>Just now, or he lets those keys lie: then he needn't hear of more after each word.</summary>
    private bool HasHeardOfAnother(PersonalChallengeGoalDefinition found) =>
        _told is { } told && told != found && (TimeUtils.ServerUnix() < _toldAt + UntilNextTold || IsClaimable(told));

    private bool IsClaimable(PersonalChallengeGoalDefinition found) => _goals.IsClaimable(found.Challenge, found.Goal);

    private void Dispatch(PersonalChallengeGoalDefinition found, Func<bool>? isStillTrue = null)
    {
        new RewardsPassInlineNotificationConfig(found.Challenge, found.Goal)
        {
            TileWord = found.Goal.Type == ChallengeGoalType.PlaySpecificLetters ? found.Goal.SubTypeString : null,
            Rank = BannerRank.Won,
            AutoDismissTimeSeconds = SecondsToClaim,
            IsStillTrue = isStillTrue,
            InlineNotificationShownCallBack = () =>
            {
                (_told, _toldAt) = (found, TimeUtils.ServerUnix());
                PersonalGoalsTaxonomy.TrackInlineViewed(found.Challenge, found.Goal);
            },
            ClickHandler = () => _list.ShowPersonalGoals(found),
        }.Show();
    }
}
