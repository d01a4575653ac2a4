namespace Lexaloo.Board;

/// <summary>How soon a short game wants a move.</summary>
public enum TimerUrgencyLevel
{
    None = 0,
    Low = 1,
    Medium = 2,
    High = 3,
}
