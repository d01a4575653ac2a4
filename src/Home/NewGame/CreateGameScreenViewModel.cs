using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>Where the player chooses whom to play with.</summary>
public sealed class CreateGameScreenViewModel : DialogViewModelBase, IEventSubscriber<DiscoverCandidatesUpdatedEvent>
{
    private EventHandle<DiscoverCandidatesUpdatedEvent>? _suggested;

    public static IReadOnlyList<CreateGameSectionModel> Sections => ModelRoot.CreateGameScreenCoordinator.GetSections();

    public void OnEvent(DiscoverCandidatesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(Sections));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Subscribe(this, ref _suggested);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _suggested);
        base.OnDestroyed();
    }
}
