using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

// When the goals' button on the board is pointed at.
public sealed partial class PersonalGoalsListUIManager : IPopupSource
{
    private const int MillisBetweenReminders = 16 * TimeUtils.HourInMillis;

    /// <summary>The progress of open goals when the game came to the board.</summary>
    private readonly Dictionary<(int Challenge, int Goal), int> _goalsToWatchInGameboard = [];

    private bool _wasRemindedInGame;

    public IEnumerable<PopupConfig> Popups =>
        [
            new("GoalsLinkReminderTooltip", ShouldRemindAfterLink, RemindOfGoals),
            new("GoalsReminderTooltip", ShouldRemindOfGoals, RemindOfGoals),
            new("GoalsMoveReminderTooltip", ShouldRemindAfterMove, RemindOfGoals),
        ];

    /// <summary>The player goes from the list to where he gets on with this goal.</summary>
    public void MarkGoalFollowed(ChallengeGoalModel goal) =>
        Save(model => model.GameboardTooltipDeeplinkData = goal.Type);

    private void WatchGoals()
    {
        _wasRemindedInGame = false;
        _goalsToWatchInGameboard.Clear();
        foreach (var (challenge, goal) in GetGoalsForGameboard())
            if (!goal.IsGoalComplete())
                _goalsToWatchInGameboard[(challenge.Id, goal.Index)] = goal.Progress;
    }

    private void RemindOfGoals()
    {
        _wasRemindedInGame = true;
        // The link has led to its game, and has nothing to say in later ones.
        Model.GameboardTooltipDeeplinkData = null;
        Save();
        GameEventBus.Instance.Dispatch(GoalsReminderEvent.Instance);
    }

    private bool ShouldRemindOfGoals() =>
        MayRemind("gb_reminder_tooltip_feature")
        && TimeUtils.ServerUnixMS() - Model.LastPersonalGoalsListGameboardInteractionTimestamp >= MillisBetweenReminders
        && GetGoalsForGameboard().Count > 0;

    private bool ShouldRemindAfterLink() =>
        MayRemind("gb_reminder_tooltip_deeplink")
        && Model.GameboardTooltipDeeplinkData is { } followed
        && _goals
            .Optimization?.GetJSONVariable<ChallengeGoalType[]>("gb_reminder_deeplink_exclusion")
            ?.Contains(followed) != true
        && GetGoalsForGameboard().Any(found => found.Goal.Type == followed);

    private bool ShouldRemindAfterMove() =>
        MayRemind("gb_reminder_tooltip_postmove")
        && !_wasRemindedInGame
        && GetGoalsForGameboard()
            .Any(found =>
                _goalsToWatchInGameboard.TryGetValue((found.Challenge.Id, found.Goal.Index), out var before)
                && found.Goal.Progress > before
            );

    private bool MayRemind(string variable) => _goals.Optimization.IsOn(variable) && _pass.HasActiveChallenge;
}
