namespace Lexaloo.Board;

/// <summary>What can be said of the player's last move.</summary>
public enum HindSightResult
{
    /// <summary>Nothing yet, or he is to play.</summary>
    Invalid = 0,
    Valid = 1,

    /// <summary>There were better words, but he can still play them.</summary>
    NoMoves = 2,
    PlayedHighest = 3,
}
