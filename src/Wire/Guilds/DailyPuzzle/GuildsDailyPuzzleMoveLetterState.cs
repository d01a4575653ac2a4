namespace Lexaloo.Wire;

/// <summary>What is known of a letter. The later a state stands here, the more it says.</summary>
public enum GuildsDailyPuzzleMoveLetterState
{
    /// <summary>Still being written.</summary>
    CurrentGuess = 0,

    NotFound = 1,
    IncorrectPosition = 2,
    Correct = 3,
}
