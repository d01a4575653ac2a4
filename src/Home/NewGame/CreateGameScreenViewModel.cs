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
        // Beside the games it is open from the start, when a new player is about to be offered his first opponents, and for a
        // moment on the way from another screen back to the board.
        if (
            ModelRoot.UserSearchUIManager.HasSeenFindFriendsTooltip
            || Dialog is { IsSidePanel: true }
                && (
                    !ModelRoot.GamesManager.HasBegunGame
                    || ModelRoot.NavigationManager.CurrentRoot.Value == NavigationRoot.Gameboard
                )
        )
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
