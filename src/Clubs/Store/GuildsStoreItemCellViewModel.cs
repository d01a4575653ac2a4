/*
 * Holds one offer, handed over in InitializeInternal, and reads what it shows from that offer and
 * from the store manager on each call. A tap on the cell opens the detail dialog with the same
 * offer, while the price button goes straight to the manager's purchase. A change of the inventory
 * announces the lock state again, as that depends on what the player owns.
 */
namespace Lexaloo.Clubs;

/// <summary>An offer of the clubs' store. A tap shows it by itself, and one on its price buys it.</summary>
public sealed class GuildsStoreItemCellViewModel : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    private GuildsStoreItemData? _item;

    /// <summary>
    /// Reads as locked until the offer arrives, so an empty cell doesn't look as if it were for
    /// sale.
    /// </summary>
    public CellLockState LockState => _item is null ? CellLockState.Locked : Store.GetLockState(_item);

    public IAssetRef<object>? Icon => _item is null ? null : Store.IconOf(_item.ItemData);

    public string ItemName => _item is null ? "" : Store.ProductName(_item.ItemData);

    public int Quantity => _item?.ItemData.Quantity ?? 0;

    public bool HasSeveral => Quantity > 1;

    public int Cost => _item?.ItemData.Cost ?? 0;

    private static GuildsStoreUIManager Store => ModelRoot.GuildsStoreUIManager;

    public void OnItemCellClick()
    {
        if (_item is null)
            return;
        // The first-purchase event replaces the usual one here, whereas OnButtonClick sends it in
        // addition.
        if (Store.IsFirstPurchase)
            GuildsLeaderboardTaxonomy.TrackStoreFreePowerupFtueClicked();
        else
            GuildsLeaderboardTaxonomy.TrackStoreCellClick(
                _item.ItemData.ProductIdentifier!,
                LockState == CellLockState.Unlocked
            );
        ModelRoot.DialogManager.SpawnDialogWithData<GuildsStoreItemDialogViewModel>(_item);
    }

    public void OnButtonClick()
    {
        if (_item is null)
            return;
        if (Store.IsFirstPurchase)
            GuildsLeaderboardTaxonomy.TrackStoreFreePowerupFtueClicked();
        GuildsLeaderboardTaxonomy.TrackStoreCellCtaClick(_item.ItemData.ProductIdentifier!);
        // The manager drops the call unless the offer is unlocked and no other purchase is
        // running, so the cell needs no check of its own.
        Store.GuildsItemPurchase(_item, "item_cell").DoNotAwait(Log<GuildsStoreItemCellViewModel>.Instance);
    }

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyPropertyChanged(nameof(LockState));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _item = (GuildsStoreItemData)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(this);
        NotifyEverything();
    }
}
