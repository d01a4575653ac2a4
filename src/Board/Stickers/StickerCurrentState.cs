namespace Lexaloo.Board;

/// <summary>Whether the player has a sticker.</summary>
public enum StickerCurrentState
{
    Equipped = 0,

    /// <summary>He can still earn it.</summary>
    NotOwned = 1,

    /// <summary>He has earned it, and only has to take it.</summary>
    Claim = 2,
}
