namespace Lexaloo.Home;

/// <summary>Where the player chooses whom to play with.</summary>
public sealed class CreateGameScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<DiscoverCandidatesUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    public static IReadOnlyList<CreateGameSectionModel> Sections => ModelRoot.CreateGameScreenCoordinator.GetSections();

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
