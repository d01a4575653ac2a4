namespace Lexaloo.Home;

/// <summary>Where the player chooses whom to play with.</summary>
public sealed class CreateGameScreenViewModel
    : DialogViewModelBase,
        IStep,
        IEventSubscriber<DiscoverCandidatesUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    private IReadOnlyList<DiscoverCandidate> _suggested = [];
    private bool _isOutdated;

    public static IReadOnlyList<CreateGameSectionModel> Sections => ModelRoot.CreateGameScreenCoordinator.GetSections();

    /// <summary>Says once that friends can be found by name.</summary>
    public TooltipData FindFriendsTooltipData { get; private set; } = TooltipData.Hide;

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // Beside the games it opens by itself, and other news come then.
        if (ModelRoot.UserSearchUIManager.HasSeenFindFriendsTooltip || Dialog is { IsSidePanel: true })
            return;
        ModelRoot.UserSearchUIManager.SetHasSeenFindFriendsTooltip(true);
        FindFriendsTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(FindFriendsTooltipData));
    }

    public void OnEvent(DiscoverCandidatesUpdatedEvent eventData) => Show();

    /// <summary>The player may not want to be suggested anybody.</summary>
    public void OnEvent(SettingsUpdatedEvent eventData) => Show();

    /// <summary>In the next frame it is known whether the player goes to a game that has come of his tap.</summary>
    void IStep.Step()
    {
        if (!_isOutdated)
            return;
        _isOutdated = false;
        _suggested = ModelRoot.DiscoverManager.DiscoverCandidates;
        NotifyPropertyChanged(nameof(Sections));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DiscoverCandidatesUpdatedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(this);
        Events.Add(Show, ModelRoot.DiscoverManager.HasAsked);
        // Somebody can't be played with any more, or is already.
        Events.Add<GamesListNeedsUpdateEvent>(Follow);
        Events.Add<GamesUpdatedEvent>(Follow);
        _suggested = ModelRoot.DiscoverManager.DiscoverCandidates;
    }

    /// <summary>These come often, and nothing moves under a finger without need.</summary>
    private void Follow()
    {
        if (!_suggested.SequenceEqual(ModelRoot.DiscoverManager.DiscoverCandidates))
            Show();
    }

    private void Show() => _isOutdated = true;
}
