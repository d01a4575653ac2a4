namespace Lexaloo.Events;

public sealed class WordWheelManagerModel
{
    public int ChallengeId { get; set; }

    /// <summary>The event's puzzles, with what was played on this device too.</summary>
    public WordWheelGameData? GameData { get; set; }

    /// <summary>The back end doesn't know all of it yet, as older versions have left it.</summary>
    public bool HasUnsentMoves { get; set; }

    /// <summary>One that may be paid for already, as older versions have left it.</summary>
    public PendingWheelHint? PendingHint { get; set; }
}
