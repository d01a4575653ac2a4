using System.Collections;
using System.Numerics;
using Lexaloo.Board;

namespace Lexaloo.Goals;

/// <summary>
/// The goals' button on the board, with how far the nearest goal is. One that a move has reached is celebrated once the move
/// has been shown.
/// </summary>
public sealed class PersonalGoalListHeaderViewModel
    : ViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>,
        IEventSubscriber<GoalCompletedHubletEvent>,
        IEventSubscriber<GoalsReminderEvent>
{
    private bool _isCelebrating;
    private int _reached;

    [Set, RequireField]
    public Placement Key { get; set; } = null!;

    /// <summary>Not on boards for which there are no goals today.</summary>
    public bool ShouldShow => ModelRoot.RewardsPassManager.HasActiveChallenge && GoalsList.HasGoalsForGameboard;

    public bool ShouldTrackGoalProgress => ModelRoot.IRAManager.IsGoalTrackingEnabled;

    /// <summary>The bar stays full until the goal has been celebrated, and when no goal is left.</summary>
    public float GoalProgression =>
        _reached == 0 && GoalsList.GoalClosestToCompletion() is { } nearest
            ? PersonalGoalsListUIManager.GoalProgression(nearest)
            : 1;

    /// <summary>There is something to claim, or something new.</summary>
    public bool HasBadge =>
        ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GamesListPersonalGoals)
        && GoalsList
            .GetGoalsForGameboard()
            .Any(static found => found.Goal.IsGoalComplete() || found.Goal.LocalState.IsNew);

    public TooltipData Reminder { get; private set; } = TooltipData.Hide;

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    public void OnGoalsButtonClicked()
    {
        var goals = GoalsList.GetGoalsForGameboard().ToList();
        PersonalGoalsTaxonomy.TrackGameboardButtonClicked(
            goals.TrueForAll(static found => found.Goal.IsGoalComplete()),
            goals.Exists(static found => found.Goal.IsGoalComplete()),
            GoalProgression
        );
        GoalsList.MarkPersonalGoalsListGameboardInteraction();
        ModelRoot.DialogManager.SpawnDialogWithData<PersonalGoalsListGameboardDialogViewModel>();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyAll();

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyAll();

    public void OnEvent(GoalsClaimedEvent eventData) => NotifyAll();

    /// <summary>What was reached elsewhere isn't celebrated on the board.</summary>
    public void OnEvent(GoalCompletedHubletEvent eventData)
    {
        if (!Object.IsActive)
            return;
        _reached++;
        NotifyAll();
        StartRoutine(StartGoalCompletionAnimation());
    }

    public void OnEvent(GoalsReminderEvent eventData)
    {
        GoalsList.MarkPersonalGoalsListGameboardInteraction();
        Reminder = TooltipData.Show();
        NotifyPropertyChanged(nameof(Reminder));
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<GoalsClaimedEvent>(this);
        Events.Add<GoalCompletedHubletEvent>(this);
        Events.Add<GoalsReminderEvent>(this);
        Events.Add(NotifyAll, ModelRoot.FeatureProgressionManager.IsFeatureProgressionReadyObservable);
        Initialize();
        NotifyAll();
    }

    /// <summary>What changed while it was out of sight is no news.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        (_reached, _isCelebrating) = (0, false);
        if (IsInitialized)
            NotifyAll();
    }

    private void NotifyAll()
    {
        NotifyPropertyChanged(nameof(ShouldShow));
        NotifyPropertyChanged(nameof(ShouldTrackGoalProgress));
        NotifyPropertyChanged(nameof(GoalProgression));
        NotifyPropertyChanged(nameof(HasBadge));
    }

    /// <summary>Goals that were reached together are celebrated together, when the move has been shown.</summary>
    private IEnumerator StartGoalCompletionAnimation()
    {
        if (_isCelebrating)
            yield break;
        _isCelebrating = true;
        yield return Wait.Seconds(0.5f);
        yield return Wait.Until(() =>
            Object.Above<GameboardViewModel>()?.CurrentState != GameboardUIState.AnimatingMove
        );
        var celebration = new Sequence()
            .Append(Place.ScaleTo(1.3f, 0.25f))
            .Append(Key.TurnTo(new Vector3(0, 0, -30), 0.1f))
            .Append(Key.TurnTo(new Vector3(0, 0, 30), 0.14f))
            .Append(Key.TurnTo(Vector3.Zero, 0.1f))
            .Append(Place.ScaleTo(1, 0.25f));
        yield return Wait.Until(() => !celebration.IsActive);
        (_reached, _isCelebrating) = (0, false);
        NotifyAll();
    }
}
