namespace Lexaloo.Board;

/// <summary>Cards that share a number of places.</summary>
public enum AfterTurnSection
{
    /// <summary>Games that are running.</summary>
    Pvp,
    CreateGame,

    /// <summary>Against the game itself, and puzzles.</summary>
    Pve,

    /// <summary>Anything but a game.</summary>
    Action,
}
