/*
 * Shows one item of a collection in a cell and passes on the player's presses. InitializeInternal
 * takes the item and subscribes to whatever can change its state: unlocking, equipping, new
 * collection data and a new inventory. All of these lead to RefreshItemState, which has the
 * derived properties read again and plays the animation when the item has just been unlocked. The
 * state itself isn't kept here but asked of CollectionsUIManager at each read.
 */
namespace Lexaloo.Goals;

/// <summary>Something of a collection, with its price until it is the player's.</summary>
public sealed class CollectionItemCellViewModel : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    /// <summary>
    /// What IsOwned was at the last refresh; only the step from false to true plays the animation.
    /// </summary>
    private bool _wasUnlocked;

    /// <summary>It has just become the player's.</summary>
    [Set, RequireField]
    public ClipPlayer UnlockAnimation { get; set; } = null!;

    public CollectionItemModel? CollectionItemModel { get; private set; }

    public string Title => ModelRoot.CollectionsUIManager.GetTitle(CollectionItemModel);

    public int Cost => CollectionItemModel?.Cost ?? 0;

    public string KindKey => $"collection_kind_{CollectionsUIManager.KindOf(CollectionItemModel)}";

    public string CollectionId => CollectionItemModel?.CollectionsId ?? "";

    public CollectionItemState CellState => ModelRoot.CollectionsUIManager.ItemStateFromItem(CollectionItemModel);

    public bool IsOwned => CollectionItemModel?.Unlocked is true;

    /// <summary>What the player doesn't wear, he can put on at once.</summary>
    public bool CanPutOn => CellState == CollectionItemState.UnlockedUnequipped;

    /// <summary>
    /// Left for what is worn already and for what can't be worn, as stickers.
    /// </summary>
    public bool ShowsKind => IsOwned && !CanPutOn;

    /// <summary>
    /// Remains for Locked and Unlockable, so the price is shown whether or not the player can pay
    /// it.
    /// </summary>
    public bool HasPrice => !IsOwned && CellState != CollectionItemState.LockedExpired;

    /// <summary>The player can't have it now.</summary>
    public bool IsPale => CellState is CollectionItemState.Locked or CollectionItemState.LockedExpired;

    public void OnCellPress()
    {
        if (CollectionItemModel is not { } item)
            return;
        // A collection that isn't found counts as not active. The state sent is then, for an item
        // not yet owned, "locked_expired"; in a running collection it is "locked_active".
        var isActive = ModelRoot.CollectionsManager.GetCollectionModel(item.CollectionsId)?.IsActive() is true;
        CollectionTaxonomy.TrackItemCardClick(
            item,
            $"{(item.Unlocked ? "unlocked" : "locked")}_{(isActive ? "active" : "expired")}"
        );
        // The cell may stand outside the collections screen, and then there is no hint to end.
        Object.Above<CollectionsScreenViewModel>()?.EndHint();
        ModelRoot.DialogManager.SpawnDialogWithData<CollectionItemDialogViewModel>(item);
    }

    public void OnPutOnPress()
    {
        if (CollectionItemModel is not { } item)
            return;
        // The false says that it isn't the final piece, so it is counted as "unlocked".
        CollectionTaxonomy.TrackEquipItem(item, "collection_page", false);
        ModelRoot
            .CollectionsUIManager.EquipCollectionItemAsync(item)
            .DoNotAwait(Log<CollectionItemCellViewModel>.Instance);
    }

    /// <summary>With other tokens, others can be paid.</summary>
    public void OnEvent(InventoryUpdatedEvent eventData) => RefreshItemState();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without an item the cell stays empty: it subscribes to nothing, and the base isn't
        // initialized.
        if (data is not [CollectionItemModel item, ..])
            return;
        CollectionItemModel = item;
        // Taken before the subscriptions, so that an item owned from the start doesn't play the
        // animation at the first event.
        _wasUnlocked = item.Unlocked;
        base.InitializeInternal(parent, data);
        Events.Add<CollectionItemUnlockedEvent>(RefreshItemState);
        Events.Add<CollectionItemEquippedEvent>(RefreshItemState);
        Events.Add<CollectionsDataUpdatedEvent>(RefreshItemState);
        Events.Add<InventoryUpdatedEvent>(this);
        NotifyEverything();
    }

    /// <summary>
    /// These properties depend on each other, so they are announced together; a new one that rests
    /// on the state belongs here, too.
    /// </summary>
    private void RefreshItemState()
    {
        NotifyPropertyChanged(nameof(CellState));
        NotifyPropertyChanged(nameof(IsOwned));
        NotifyPropertyChanged(nameof(CanPutOn));
        NotifyPropertyChanged(nameof(ShowsKind));
        NotifyPropertyChanged(nameof(HasPrice));
        NotifyPropertyChanged(nameof(IsPale));
        if (IsOwned && !_wasUnlocked)
            UnlockAnimation.Play();
        // Kept after the check, so that a second event for the same item, with true before and
        // after, plays nothing.
        _wasUnlocked = IsOwned;
    }
}
