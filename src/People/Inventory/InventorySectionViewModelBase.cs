namespace Lexaloo.People;

/// <summary>The first of the player's things of a kind, and the way to all of them.</summary>
public abstract class InventorySectionViewModelBase : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    protected const int MostItems = 10;

    private InventorySectionVisibilityTools? _visibility;
    private int _shownCount = -1;

    public abstract int Owned { get; }

    public abstract IEnumerable<object> ItemList { get; }

    /// <summary>There is a way to the others behind them.</summary>
    public bool HasMore => Owned >= MostItems;

    /// <summary>
    /// The player has got some that he hasn't looked at, and they may lie behind the others; else each says so itself. What
    /// he can still earn is no news about him.
    /// </summary>
    public bool HasUnseen =>
        (HasMore || !DoNewItemsSaySo)
        && UnseenCount > 0
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(BadgeLocation);

    protected virtual bool DoNewItemsSaySo => true;

    protected abstract int UnseenCount { get; }

    protected abstract RedBadgeLocation BadgeLocation { get; }

    public abstract void ShowAll();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            ShowItems();
    }

    // Inventory and packages say what there is.
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _visibility ??= new(Object.Below<LiteScrollRect>().First());
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<PackagesUpdatedEvent>(ShowItems);
        Events.Add<MyProfileInventoryEvents>(() => NotifyPropertyChanged(nameof(HasUnseen)));
        ShowItems();
        _visibility.DelayedMarkAllVisibleItemAsSeen();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _visibility?.DelayedMarkAllVisibleItemAsSeen();
    }

    protected override void OnDestroyed()
    {
        _visibility?.End();
        base.OnDestroyed();
    }

    /// <summary>What he wears comes first, once he is back from the page on which he has chosen it.</summary>
    protected void SortAfter<TPage>()
        where TPage : DialogViewModelBase =>
        Events.Add<DialogClosedEvent>(eventData =>
        {
            if (eventData.Dialog.Get<TPage>() is not null)
                NotifyEverything();
        });

    // Cells that stay can be tapped while other things change.
    protected void ShowItems()
    {
        if (Owned == _shownCount)
            return;
        _shownCount = Owned;
        NotifyEverything();
    }
}
