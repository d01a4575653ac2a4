namespace Lexaloo.Goals;

/// <summary>The collections among the player's things.</summary>
public sealed class InventoryCollectionSectionViewModel : ViewModelBase, IEventSubscriber<CollectionsDataUpdatedEvent>
{
    public IReadOnlyList<CollectionModel> ItemList => ModelRoot.CollectionsManager.GetCollectionsToDisplay();

    public bool IsAwaited => ModelRoot.CollectionsManager.AreKnown.IsAwaited;

    public void OnEvent(CollectionsDataUpdatedEvent eventData) => NotifyPropertyChanged(nameof(ItemList));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CollectionsDataUpdatedEvent>(this);
        Events.Add(() => NotifyPropertyChanged(nameof(IsAwaited)), ModelRoot.CollectionsManager.AreKnown);
        NotifyEverything();
        ModelRoot
            .CollectionsManager.FetchDataForSessionIfNecessary(ItemList)
            .DoNotAwait(Log<InventoryCollectionSectionViewModel>.Instance);
    }
}
