namespace Lexaloo.Events;

public enum CellLetterState
{
    /// <summary>A black square.</summary>
    NotPlayable = 0,
    Unfilled = 1,
    FilledByUser = 2,

    /// <summary>It was bought, and is right.</summary>
    FilledByReveal = 3,
}
