using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>All stickers that the player has.</summary>
public sealed class StickersProfileViewModel : DialogViewModelBase, IStickerPicker
{
    public IReadOnlyList<StickersModel> OwnedStickers => ModelRoot.InventoryUIManager.GetOwnedStickers();

    public int OwnedStickersCount => OwnedStickers.Count;

    public bool OnStickerSelected(StickersModel sticker)
    {
        ModelRoot.InventoryUIManager.ShowSticker(sticker);
        return true;
    }

    public override void WillClose()
    {
        ModelRoot.StickersManager.MarkAsSeen(OwnedStickers);
        base.WillClose();
    }
}
