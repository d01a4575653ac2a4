namespace Lexaloo.People;

/// <summary>A dot while the player owns something that he hasn't looked at.</summary>
public sealed class NewThingsViewModel
    : ViewModelBase,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<MyProfileInventoryEvents>
{
    public bool HasUnseen =>
        ModelRoot.Find<InventoryUIManager>()?.NewThingsCount > 0
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GamesListProfile);

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyPropertyChanged(nameof(HasUnseen));

    public void OnEvent(MyProfileInventoryEvents eventData) => NotifyPropertyChanged(nameof(HasUnseen));

    protected override void HandleModelRootReady()
    {
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<MyProfileInventoryEvents>(this);
        Initialize();
        NotifyPropertyChanged(nameof(HasUnseen));
    }
}
