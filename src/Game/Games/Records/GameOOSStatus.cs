namespace Lexaloo.Game;

/// <summary>In what a game disagrees with the back end.</summary>
[Flags]
public enum GameOOSStatus
{
    Synced = 0,
    MissingMoves = 1,
    MissingUsers = 2,

    /// <summary>It's another player's turn, or the game is over.</summary>
    IncorrectSection = 4,

    FailedSimulation = 8,

    /// <summary>The back end refused a move.</summary>
    SendAttemptsFailed = 16,
}
