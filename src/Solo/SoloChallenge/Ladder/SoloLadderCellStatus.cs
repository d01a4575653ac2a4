namespace Lexaloo.Solo;

public enum SoloLadderCellStatus
{
    /// <summary>While the player sees the ladder for the first time.</summary>
    AboutToLock = 0,
    Locked = 1,

    /// <summary>The next one to play.</summary>
    Unlocked = 2,
    AboutToUnlock = 3,
    AboutToComplete = 4,
    Completed = 5,

    /// <summary>Was played once more.</summary>
    AboutToCompleteMastery = 6,
}
