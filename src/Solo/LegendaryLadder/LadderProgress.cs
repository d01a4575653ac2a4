namespace Lexaloo.Solo;

/// <summary>What the player can do on the ladder.</summary>
public enum LadderProgress
{
    /// <summary>There is no event.</summary>
    Unavailable = 0,
    FreePlayAvailable = 1,
    PaidPlayAvailable = 2,

    /// <summary>The next level of a run.</summary>
    GameAvailable = 3,
    GameInProgress = 4,

    /// <summary>The last run is over. Another one can begin.</summary>
    Complete = 5,
}
