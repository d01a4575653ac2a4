namespace Lexaloo.Events;

public enum RaceStatus
{
    /// <summary>The player may begin the next one.</summary>
    NotStarted,
    InProgress,

    /// <summary>The player hasn't seen yet who won, or hasn't opened his box.</summary>
    RaceEnded,

    /// <summary>The player has won all.</summary>
    Complete,
}
