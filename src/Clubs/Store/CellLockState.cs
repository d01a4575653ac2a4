namespace Lexaloo.Clubs;

/// <summary>Whether the player can buy something.</summary>
public enum CellLockState
{
    Locked = 0,
    Unlocked = 1,
    Purchased = 2,
}
