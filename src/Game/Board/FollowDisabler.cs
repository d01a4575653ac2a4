namespace Lexaloo.Game;

/// <summary>Why what others play doesn't come to the board yet.</summary>
[Flags]
public enum FollowDisabler
{
    None = 0,

    /// <summary>The player looks at a better word.</summary>
    HindSight = 1,

    /// <summary>His own move is shown.</summary>
    OwnMove = 2,

    /// <summary>Something hides the board.</summary>
    OutOfSight = 4,
}
