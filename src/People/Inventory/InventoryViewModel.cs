using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>What the player owns: his helpers, and a row for each kind of other things.</summary>
public sealed class InventoryViewModel : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    private EventHandle<InventoryUpdatedEvent>? _inventoryUpdated;

    public IEnumerable<InventoryItemModel> Helpers => ModelRoot.InventoryUIManager.GetOwnedHelpers();

    public IEnumerable<InventoryCategoryModel> Categories => ModelRoot.InventoryUIManager.GetCategories();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            NotifyPropertyChanged(nameof(Helpers));
    }

    protected override void HandleModelRootReady()
    {
        GameEventBus.Instance.Subscribe(this, ref _inventoryUpdated);
        Initialize();
        NotifyPropertyChanged(nameof(Helpers));
        NotifyPropertyChanged(nameof(Categories));
        InventoryTaxonomy.TrackInventoryClicked();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _inventoryUpdated);
        base.OnDestroyed();
    }
}
