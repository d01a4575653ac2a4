/*
 * Fills the stickers row of the inventory from InventoryUIManager, while the base class decides
 * when to show it again and whether there is more. A tap on a sticker opens it larger.
 */
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>The first of the player's stickers.</summary>
public sealed class InventoryStickersSectionViewModel : InventorySectionViewModelBase, IStickerPicker
{
    public override int Owned => ModelRoot.InventoryUIManager.GetOwnedStickers().Count;

    /// <summary>
    /// With 12 stickers the row holds the 10 newest, while Owned stays 12.
    /// </summary>
    public override IEnumerable<object> ItemList => ModelRoot.InventoryUIManager.GetOwnedStickers().Take(MostItems);

    protected override int UnseenCount => ModelRoot.StickersManager.UnseenStickerCount;

    protected override RedBadgeLocation BadgeLocation => RedBadgeLocation.GamesListProfileInventoryStickers;

    public override void ShowAll()
    {
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Stickers);
        InventoryTaxonomy.TrackInventoryHeaderPress("all_stickers");
    }

    public bool OnStickerSelected(StickersModel sticker)
    {
        ModelRoot.InventoryUIManager.ShowSticker(sticker);
        return true;
    }
}
