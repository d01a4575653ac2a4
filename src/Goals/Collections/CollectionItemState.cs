namespace Lexaloo.Goals;

/// <summary>What the player can do with something of a collection.</summary>
public enum CollectionItemState
{
    /// <summary>He has too few tokens.</summary>
    Locked = 0,

    /// <summary>The collection is over.</summary>
    LockedExpired = 1,
    Unlockable = 2,
    UnlockedEquipped = 3,

    /// <summary>Stickers aren't worn.</summary>
    UnlockedUnequippable = 4,
    UnlockedUnequipped = 5,
}
