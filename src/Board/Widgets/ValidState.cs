namespace Lexaloo.Board;

/// <summary>What is said of a staged word.</summary>
public enum ValidState
{
    Invalid = 0,
    Valid = 1,

    /// <summary>It counts, and is a step in the word race.</summary>
    ValidAndEarnedDoziRodoPoint = 2,
}
