namespace Lexaloo.Game;

/// <summary>Whether the player may remind the opponent of a game.</summary>
public enum NudgeState
{
    Unavailable = 0,
    Available = 1,
    Nudged = 2,
}
