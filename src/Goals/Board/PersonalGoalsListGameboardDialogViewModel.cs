namespace Lexaloo.Goals;

/// <summary>The goals that the open game brings forward. Those that are reached can be claimed here.</summary>
public sealed class PersonalGoalsListGameboardDialogViewModel
    : DialogViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    /// <summary>They keep their places as long as the dialog is open, also when they have been claimed.</summary>
    public IReadOnlyList<PersonalChallengeGoalDefinition> Goals { get; private set; } = [];

    public bool GoalsCompleted => Goals.Count == 0;

    public long TimeUntilNext => GoalsList.ActiveDailyGoalChallenge?.TimeLeftSeconds ?? 0;

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    public void GoToGoals()
    {
        Close();
        GoalsList.ShowPersonalGoals();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => Refresh();

    public void OnEvent(InventoryUpdatedEvent eventData) => Refresh();

    public override void WillClose()
    {
        GoalsList.MarkChallengeGoalsSeen([.. Goals.Select(static found => found.Challenge).Distinct()]);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Refresh();
        ModelRoot.ChallengesManager.CheckAndUpdateExpiredChallenges(ChallengePollType.PGLGameboardDialogInit);
    }

    private void Refresh()
    {
        var shown = Goals.Select(GoalsList.Refresh).OfType<PersonalChallengeGoalDefinition>().ToList();
        Goals = [.. shown, .. GoalsList.GetGoalsForGameboard().Where(found => !shown.Exists(found.IsSameAs))];
        NotifyEverything();
    }
}
