namespace Lexaloo.Clubs;

public enum DailyPuzzleFabButtonState
{
    Normal = 0,

    /// <summary>The day is nearly over.</summary>
    Expiring = 1,

    Completed = 2,
}
