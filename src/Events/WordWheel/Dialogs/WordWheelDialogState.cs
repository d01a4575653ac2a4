namespace Lexaloo.Events;

/// <summary>What the event's dialog is about.</summary>
public enum WordWheelDialogState
{
    PlayNextPuzzle = 0,
    EndOfPuzzle = 1,

    /// <summary>All of the event's own wheels are complete.</summary>
    EndOfEvent = 2,
    BonusPuzzle = 3,

    /// <summary>How many wheels the player has completed beyond the events' own ones.</summary>
    BonusPuzzleStats = 4,

    /// <summary>All that came together are.</summary>
    BonusPuzzleCompleted = 5,
}
