/*
 * Presents one collection as a cell in the player's inventory, with its name, progress, state and
 * remaining time. The collection comes in once, through InitializeInternal, and the properties are
 * worked out from it whenever they are read. Events therefore carry no values over; they only
 * notify, and the bindings read again. A click is reported and opens the collections screen
 * without waiting for it.
 */
namespace Lexaloo.Goals;

/// <summary>A collection among the player's things.</summary>
public sealed class CollectionsInventoryCellViewModel
    : ViewModelBase,
        IEventSubscriber<CollectionItemUnlockedEvent>,
        IEventSubscriber<CollectionsDataUpdatedEvent>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<ThemeUpdatedEvent>
{
    private CollectionModel? _collection;

    public string CollectionId => _collection?.Id ?? "";

    public string CollectionName => ModelRoot.CollectionsUIManager.GetName(_collection);

    public CollectionItemModel? Capstone => _collection?.Capstone;

    public int CollectionProgress => _collection?.CapstoneUnlockProgress ?? 0;

    public int CollectionTotal => _collection?.CapstoneUnlockGoal ?? 0;

    /// <summary>
    /// A goal of 0, which a missing collection has too, gives 0 instead of a division by zero. The
    /// cast keeps the fraction: 3 of 12 is 0.25, where whole numbers would give 0.
    /// </summary>
    public float ProgressPercent => CollectionTotal == 0 ? 0 : (float)CollectionProgress / CollectionTotal;

    /// <summary>
    /// The order matters: an unlocked capstone makes the collection complete even while it still
    /// runs. A missing collection counts as expired.
    /// </summary>
    public CollectionsHeaderStates CollectionState =>
        _collection is { IsCapstoneUnlocked: true } ? CollectionsHeaderStates.Complete
        : _collection?.IsActive() is true ? CollectionsHeaderStates.Expiring
        : CollectionsHeaderStates.Expired;

    /// <summary>
    /// Never below 0, even when the end has passed.
    /// </summary>
    public long TimeRemainingInSeconds => Math.Max(_collection?.TimeRemainingInSeconds ?? 0, 0);

    public bool IsNew =>
        _collection is { HasBeenViewed: false }
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GamesListProfileInventoryCollections);

    public void OnCollectionCellClicked()
    {
        CollectionTaxonomy.TrackCollectionInventoryCardClicked(CollectionId);
        ModelRoot
            .CollectionsUIManager.ShowCollectionsScreen(CollectionId)
            .DoNotAwait(Log<CollectionsInventoryCellViewModel>.Instance);
    }

    public void OnEvent(CollectionItemUnlockedEvent eventData) => NotifyEverything();

    public void OnEvent(CollectionsDataUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(DidNavigateEvent eventData) => NotifyPropertyChanged(nameof(IsNew));

    public void OnEvent(ThemeUpdatedEvent eventData)
    {
        if (eventData.ThemedFeature == ThemedFeature.Collections)
            NotifyPropertyChanged(nameof(CollectionName));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // With unfitting arguments the cell subscribes to nothing and notifies nobody.
        if (!ValidateArguments(data, out _collection!))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<CollectionItemUnlockedEvent>(this);
        Events.Add<CollectionsDataUpdatedEvent>(this);
        Events.Add<DidNavigateEvent>(this);
        Events.Add<ThemeUpdatedEvent>(this);
        NotifyEverything();
    }
}
