namespace Lexaloo.Game;

/// <summary>The turns in which helpers were used on a board that isn't stored.</summary>
/// <param name="Time">In seconds of Unix time.</param>
/// <param name="AverageWordScore">By which the clue was chosen.</param>
public sealed record HelpedBoard(
    long Time,
    int? Clue,
    int? BetterClue,
    int? Radar,
    int? BetterRadar,
    float? AverageWordScore = null
);
