namespace Lexaloo.Board;

/// <summary>Whether squares can be frozen now, and why not.</summary>
public enum TileFreezeState
{
    /// <summary>It isn't the player's turn, or the game has no ice.</summary>
    NotNow,
    Usable,
    AlreadyActive,

    /// <summary>He has had all the ice of this game.</summary>
    MaxUsageReached,

    /// <summary>The opponent has no moves left, or passes in all of them.</summary>
    OpponentIsDone,
}
