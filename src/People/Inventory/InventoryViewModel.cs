using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>What the player owns: his helpers, and the first of his stickers.</summary>
public sealed class InventoryViewModel
    : ViewModelBase,
        IStickerPicker,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<PackagesUpdatedEvent>
{
    private const int MostItems = 10;

    private EventHandle<InventoryUpdatedEvent>? _inventoryUpdated;
    private EventHandle<PackagesUpdatedEvent>? _packagesUpdated;
    private int _shownStickersCount = -1;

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
        if (!eventData.HasChanged)
            return;
        NotifyPropertyChanged(nameof(Helpers));
        ShowStickers();
    }

    // They say which stickers there are.
    public void OnEvent(PackagesUpdatedEvent eventData) => ShowStickers();

    protected override void HandleModelRootReady()
    {
        GameEventBus.Instance.Subscribe(this, ref _inventoryUpdated);
        GameEventBus.Instance.Subscribe(this, ref _packagesUpdated);
        Initialize();
        NotifyPropertyChanged(nameof(Helpers));
        ShowStickers();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _inventoryUpdated);
        GameEventBus.Instance.Unsubscribe(ref _packagesUpdated);
        base.OnDestroyed();
    }

    // Cells that stay can be tapped while other things change.
    private void ShowStickers()
    {
        if (OwnedStickersCount == _shownStickersCount)
            return;
        _shownStickersCount = OwnedStickersCount;
        NotifyPropertyChanged(nameof(OwnedStickersCount));
        NotifyPropertyChanged(nameof(Stickers));
    }
}
