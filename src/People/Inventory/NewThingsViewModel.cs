/*
 * Works out on each read whether the dot shows; the two inventory events only make the view read
 * it again.
 */
namespace Lexaloo.People;

/// <summary>A dot while the player owns something that he hasn't looked at.</summary>
public sealed class NewThingsViewModel : ViewModelBase
{
    /// <summary>
    /// Without the manager the count is null, and null &gt; 0 is false, so there is no dot.
    /// </summary>
    public bool HasUnseen =>
        ModelRoot.Find<InventoryUIManager>()?.NewThingsCount > 0
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GamesListProfile);

    protected override void HandleModelRootReady()
    {
        Events.Add<InventoryUpdatedEvent>(() => NotifyPropertyChanged(nameof(HasUnseen)));
        Events.Add<MyProfileInventoryEvents>(() => NotifyPropertyChanged(nameof(HasUnseen)));
        Initialize();
        NotifyPropertyChanged(nameof(HasUnseen));
    }
}
