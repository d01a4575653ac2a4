namespace Lexaloo.Board;

/// <summary>What a player is shown next who learns of stickers.</summary>
public enum StickersFtueStep
{
    None = 0,
    SelectSticker = 1,
    PressPlay = 2,
}
