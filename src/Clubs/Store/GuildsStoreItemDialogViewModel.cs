/*
 * Presents one offer in detail and lets the player buy it, or put it on once he has it. The offer
 * comes in through InitializeInternal, and the lock state asked of the store manager decides
 * whether the main button buys or equips. Texts and inventory bar follow the kind of product, told
 * by its identifier and its roll definition. After a sale the manager may open this dialog again
 * with the same offer, now owned.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>What an offer of the clubs' store is, and what it costs.</summary>
public sealed class GuildsStoreItemDialogViewModel : DialogViewModelBase
{
    private const string Source = "reward_detail_dialog";

    private GuildsStoreItemData? _item;

    public CellLockState State => _item is null ? CellLockState.Locked : Store.GetLockState(_item);

    public IAssetRef<object>? Icon => _item is null ? null : Store.IconOf(_item.ItemData);

    /// <summary>
    /// A quantity of 3 puts "3 × " before the name, while 0 or 1 leaves the name alone.
    /// </summary>
    public string Title =>
        _item is not { ItemData: var item } ? ""
        : item.Quantity > 1 ? $"{item.Quantity} × {Store.ProductName(item)}"
        : Store.ProductName(item);

    /// <summary>
    /// The order matters: a frame gets the common frame text before its roll definition is looked
    /// at. Other products without a roll definition have a text under their own identifier, and
    /// what remains is a box.
    /// </summary>
    public string Description =>
        _item is not { ItemData: var item } ? ""
        : EconomyManager.IsProductCustomProfileFrame(item.ProductIdentifier!)
            ? LocMain.Text("collection_dialog_profile_frame_description")
        : item.RollDefinition is null ? LocMain.Text($"{item.ProductIdentifier}_description")
        : LocMain.Text("guilds_store_box_description");

    /// <summary>What may be in a surprise box.</summary>
    public IReadOnlyList<TooltipListData> PreviewItems =>
        [.. (_item?.ItemData.RollDefinition?.RollPreview ?? []).Select(static item => item.HintLine)];

    public bool HasPreview => PreviewItems.Count > 0;

    public string League => _item is null ? "" : GuildsLeaderboardUtils.GetLocalizedLeague(_item.League);

    public int Cost => _item?.ItemData.Cost ?? 0;

    /// <summary>It is one of the things that the player can put on.</summary>
    public bool IsOwned => State == CellLockState.Purchased;

    /// <summary>
    /// IsOwned can be true only with an offer, because State is Locked without one; that is what
    /// makes the null-forgiving operator hold.
    /// </summary>
    public bool IsWorn => IsOwned && Store.IsEquipped(_item!);

    public bool CanEquip => IsOwned && !IsWorn;

    public LocKey EquipKey => LocMain.Key(IsTileStyle ? "tile_style_put_on" : "frames_put_on");

    public LocKey WornKey => LocMain.Key(IsTileStyle ? "guilds_store_tiles_worn" : "frames_worn");

    private bool IsTileStyle =>
        _item is not null && EconomyManager.IsProductCustomTile(_item.ItemData.ProductIdentifier!);

    /// <summary>Whoever buys a helper sees how many he has.</summary>
    private static InventoryBarType BarFor(string product) =>
        EconomyManager.IsPowerUpProduct(product) ? InventoryBarType.GuildsCoinsFull
        : EconomyManager.IsProductDailyPuzzlePowerup(product) ? InventoryBarType.GuildsCoinsGuildsDailyPuzzlePowerups
        : InventoryBarType.GuildsCoinsOnly;

    private static GuildsStoreUIManager Store => ModelRoot.GuildsStoreUIManager;

    public void OnPrimaryButtonClick()
    {
        // Closes before the purchase starts, so that a verdict or the rewards don't open on top of
        // this dialog.
        Close();
        if (_item is null)
            return;
        if (State == CellLockState.Purchased)
            GuildsLeaderboardTaxonomy.TrackStoreEquipItem(Source, _item.ItemData.ProductIdentifier!);
        // A locked offer takes the purchase branch too, and GuildsItemPurchase returns at once for
        // whatever isn't unlocked.
        var action = State == CellLockState.Purchased ? Store.Equip(_item) : Store.GuildsItemPurchase(_item, Source);
        action.DoNotAwait(Log<GuildsStoreItemDialogViewModel>.Instance);
    }

    /// <summary>To all of the kind that the player has.</summary>
    public void OnThingsPressed()
    {
        if (_item is null)
            return;
        GuildsLeaderboardTaxonomy.TrackStoreGoToInventory(Source, IsWorn, _item.ItemData.ProductIdentifier!);
        Close();
        ModelRoot.NavigationManager.NavigateTo(
            IsTileStyle ? NavigationRoute.CustomTiles : NavigationRoute.ProfileFrames
        );
    }

    public override void WillClose()
    {
        if (_item is not null)
            GuildsLeaderboardTaxonomy.TrackStoreItemDialogDismiss(_item.ItemData.ProductIdentifier!);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The offer is written straight into the field, so the lines below can use it. When the
        // data doesn't fit, the base initialization, the events and the notification are all left
        // out.
        if (!ValidateArguments<GuildsStoreItemData>(data, out _item!))
            return;
        base.InitializeInternal(parent, data);
        GuildsLeaderboardTaxonomy.TrackStoreItemDialogView(_item.ItemData.ProductIdentifier!);
        GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(BarFor(_item.ItemData.ProductIdentifier!)));
        NotifyEverything();
    }
}
