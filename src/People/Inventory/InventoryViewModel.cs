/*
 * Shows the inventory from what the managers behind ModelRoot answer on each read; no list is kept
 * here. Once the model root is ready, it subscribes, initializes, announces everything and counts
 * the visit. From then on an inventory event announces only Helpers, and the fetched flag only
 * AreHelpersAwaited.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>What the player owns: his helpers, and a row for each kind of other things.</summary>
public sealed class InventoryViewModel : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    public IEnumerable<InventoryItemModel> Helpers => ModelRoot.InventoryUIManager.GetOwnedHelpers();

    public bool AreHelpersAwaited => ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch.IsAwaited;

    public IEnumerable<InventoryCategoryModel> Categories => ModelRoot.InventoryUIManager.GetCategories();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        // An event without a change leaves the helpers as they are bound.
        if (eventData.HasChanged)
            NotifyPropertyChanged(nameof(Helpers));
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add(
            () => NotifyPropertyChanged(nameof(AreHelpersAwaited)),
            ModelRoot.EconomyManager.HasFetchedInventorySinceColdLaunch
        );
        Initialize();
        NotifyEverything();
        InventoryTaxonomy.TrackInventoryClicked();
    }
}
