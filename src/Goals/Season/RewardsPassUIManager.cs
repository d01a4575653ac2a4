namespace Lexaloo.Goals;

/// <summary>Has the season stand above the games.</summary>
public sealed class RewardsPassUIManager : InjectableBase, IGamesListFeature, IEventSubscriber<ChallengesUpdatedEvent>
{
    private readonly RewardsPassManager _pass;
    private readonly FeatureProgressionManager _features;
    private readonly EventSubscriptions _events = new();
    private bool _isShown;

    public RewardsPassUIManager(RewardsPassManager pass, FeatureProgressionManager features)
    {
        (_pass, _features) = (pass, features);
        Init(pass, features);
    }

    public GamesListSectionType SectionType => GamesListSectionType.RewardsPass;

    public IReadOnlyList<object> Items => _isShown ? [this] : [];

    public void OnEvent(ChallengesUpdatedEvent eventData) => Update();

    protected override void InitializeInternal()
    {
        _events.Add<ChallengesUpdatedEvent>(this);
        _features.IsFeatureProgressionReadyObservable.Changed += OnFeaturesReady;
        Update();
    }

    protected override void DeInitializeInternal()
    {
        _events.End();
        _features.IsFeatureProgressionReadyObservable.Changed -= OnFeaturesReady;
    }

    protected override void DoLogout() => _isShown = false;

    private void OnFeaturesReady(object? sender, EventArgs? e) => Update();

    private void Update()
    {
        if (_isShown == _pass.HasActiveChallenge)
            return;
        _isShown = !_isShown;
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }
}
