using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>The first of the player's stickers, and the way to all of them.</summary>
public sealed class InventoryStickersSectionViewModel
    : ViewModelBase,
        IStickerPicker,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<PackagesUpdatedEvent>,
        IEventSubscriber<MyProfileInventoryEvents>
{
    private const int MostItems = 10;

    private readonly EventSubscriptions _events = new();
    private InventorySectionVisibilityTools? _visibility;
    private int _shownCount = -1;

    [Set]
    public LiteScrollRect? LiteScrollRect { get; set; }

    public int Owned => ModelRoot.InventoryUIManager.GetOwnedStickers().Count;

    public IEnumerable<StickersModel> ItemList => ModelRoot.InventoryUIManager.GetOwnedStickers().Take(MostItems);

    /// <summary>There is a way to the others behind them.</summary>
    public bool HasMore => Owned >= MostItems;

    /// <summary>There are some that the player hasn't looked at.</summary>
    public bool HasUnseen => ModelRoot.InventoryUIManager.UnseenCount > 0;

    public void OnStickersDialogClick()
    {
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Stickers);
        InventoryTaxonomy.TrackInventoryHeaderPress("all_stickers");
    }

    public bool OnStickerSelected(StickersModel sticker)
    {
        ModelRoot.InventoryUIManager.ShowSticker(sticker);
        return true;
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            ShowStickers();
    }

    // They say which stickers there are.
    public void OnEvent(PackagesUpdatedEvent eventData) => ShowStickers();

    public void OnEvent(MyProfileInventoryEvents eventData) => NotifyPropertyChanged(nameof(HasUnseen));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _visibility ??= new(LiteScrollRect!);
        _events.End();
        _events.Add<InventoryUpdatedEvent>(this);
        _events.Add<PackagesUpdatedEvent>(this);
        _events.Add<MyProfileInventoryEvents>(this);
        ShowStickers();
        _visibility.DelayedMarkAllVisibleItemAsSeen();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _visibility?.DelayedMarkAllVisibleItemAsSeen();
    }

    protected override void OnDestroyed()
    {
        _events.End();
        base.OnDestroyed();
    }

    // Cells that stay can be tapped while other things change.
    private void ShowStickers()
    {
        if (Owned == _shownCount)
            return;
        _shownCount = Owned;
        NotifyPropertyChanged(nameof(Owned));
        NotifyPropertyChanged(nameof(ItemList));
        NotifyPropertyChanged(nameof(HasMore));
        NotifyPropertyChanged(nameof(HasUnseen));
    }
}
