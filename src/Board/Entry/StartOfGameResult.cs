namespace Lexaloo.Board;

/// <summary>What the player said to a game that begins.</summary>
public enum StartOfGameResult
{
    /// <summary>The game waits for another time.</summary>
    NoActionYet,
    Accepted,
    Declined,
}
