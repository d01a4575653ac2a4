namespace Lexaloo.Goals;

/// <summary>The season above the games, with how many goals can be claimed. A tap leads to them.</summary>
public sealed class RewardsPassHudViewModel
    : ViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>
{
    public string SeasonName => LocMain.Text(ModelRoot.RewardsPassManager.SeasonName.Key);

    public int DisplayLevel => Season?.DisplayedLevel ?? 1;

    public float ProgressPercent => Season?.ProgressPercent ?? 0;

    public long TimeLeft => ModelRoot.RewardsPassManager.TimeLeftInCurrentSeason;

    public int BadgeCount =>
        ModelRoot.PersonalGoalsListUIManager.ClaimableGoalsCount + ModelRoot.RewardsPassManager.Claimables.Count;

    public AssetRef<object>? Sign => AssetRef.Of($"pictures/pass/{ModelRoot.RewardsPassManager.Theme}/icon");

    public bool HasBadge => BadgeCount > 0;

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    public void OnPress() => ModelRoot.PersonalGoalsListUIManager.ShowPersonalGoals();

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(GoalsClaimedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<GoalsClaimedEvent>(this);
        NotifyEverything();
    }
}
