using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>What the player owns: his helpers, and the first of his stickers.</summary>
public sealed class InventoryViewModel : ViewModelBase, IStickerPicker, IEventSubscriber<InventoryUpdatedEvent>
{
    private const int MostItems = 10;

    private EventHandle<InventoryUpdatedEvent>? _inventoryUpdated;

    public IEnumerable<InventoryItemModel> Helpers => ModelRoot.InventoryUIManager.GetOwnedHelpers();

    public int OwnedStickersCount => ModelRoot.InventoryUIManager.GetOwnedStickers().Count;

    public IEnumerable<StickersModel> Stickers => ModelRoot.InventoryUIManager.GetOwnedStickers().Take(MostItems);

    public void OnStickersDialogClick() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Stickers);

    public bool OnStickerSelected(StickersModel sticker)
    {
        ModelRoot.DialogManager.SpawnDialogWithData<InventoryItemDefaultViewModel>(null, [sticker]);
        return true;
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            Notify();
    }

    protected override void HandleModelRootReady()
    {
        GameEventBus.Instance.Subscribe(this, ref _inventoryUpdated);
        Initialize();
        Notify();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _inventoryUpdated);
        base.OnDestroyed();
    }

    private void Notify()
    {
        NotifyPropertyChanged(nameof(Helpers));
        NotifyPropertyChanged(nameof(OwnedStickersCount));
        NotifyPropertyChanged(nameof(Stickers));
    }
}
