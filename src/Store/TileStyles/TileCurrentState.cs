namespace Lexaloo.Store;

public enum TileCurrentState
{
    Equipped = 0,
    CanEquip = 1,
    NotOwned = 2,

    /// <summary>It is earned, and waits where it comes from.</summary>
    Claim = 3,
}
