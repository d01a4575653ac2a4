using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>A dot while the player owns something that he hasn't looked at.</summary>
public sealed class NewThingsViewModel
    : ViewModelBase,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<MyProfileInventoryEvents>
{
    private readonly EventSubscriptions _events = new();

    public bool HasUnseen => ModelRoot.Find<InventoryUIManager>()?.UnseenCount > 0;

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyPropertyChanged(nameof(HasUnseen));

    public void OnEvent(MyProfileInventoryEvents eventData) => NotifyPropertyChanged(nameof(HasUnseen));

    protected override void HandleModelRootReady()
    {
        _events.Add<InventoryUpdatedEvent>(this);
        _events.Add<MyProfileInventoryEvents>(this);
        Initialize();
        NotifyPropertyChanged(nameof(HasUnseen));
    }

    protected override void OnDestroyed()
    {
        _events.End();
        base.OnDestroyed();
    }
}
