namespace Lexaloo.Board;

/// <summary>How a sticker comes to the middle of the screen.</summary>
public enum StickerAnimation
{
    /// <summary>Tapped on the board. It stays until the next tap.</summary>
    Board = 0,

    /// <summary>From the opponent, after his word.</summary>
    Opponent = 1,

    /// <summary>Just chosen by the player.</summary>
    Player = 2,
}
