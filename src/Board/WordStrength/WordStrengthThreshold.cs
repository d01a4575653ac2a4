namespace Lexaloo.Board;

/// <summary>How good a word is, as the player hears it.</summary>
public enum WordStrengthThreshold
{
    Low = 0,
    Medium = 1,
    High = 2,
}
