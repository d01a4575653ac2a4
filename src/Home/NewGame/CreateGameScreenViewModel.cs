namespace Lexaloo.Home;

/// <summary>Where the player chooses whom to play with.</summary>
public sealed class CreateGameScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<DiscoverCandidatesUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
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

    public void OnEvent(DiscoverCandidatesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(Sections));

    /// <summary>The player may not want to be suggested anybody.</summary>
    public void OnEvent(SettingsUpdatedEvent eventData) => NotifyPropertyChanged(nameof(Sections));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DiscoverCandidatesUpdatedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(this);
    }
}
