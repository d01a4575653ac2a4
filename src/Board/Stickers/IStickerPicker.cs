namespace Lexaloo.Board;

/// <summary>Shows stickers to choose from.</summary>
public interface IStickerPicker
{
    /// <returns>Whether there is something to which the sticker can go.</returns>
    bool OnStickerSelected(StickersModel sticker);

    /// <summary>Whether it has been chosen before.</summary>
    bool IsSelected(StickersModel sticker) => false;
}
