using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>The first of the player's stickers.</summary>
public sealed class InventoryStickersSectionViewModel : InventorySectionViewModelBase, IStickerPicker
{
    public override int Owned => ModelRoot.InventoryUIManager.GetOwnedStickers().Count;

    public override IEnumerable<object> ItemList => ModelRoot.InventoryUIManager.GetOwnedStickers().Take(MostItems);

    public override bool HasUnseen => ModelRoot.InventoryUIManager.UnseenStickersCount > 0;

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
