namespace Lexaloo.Events;

public sealed class WordWheelManagerModel
{
    public int ChallengeId { get; set; }

    /// <summary>The event's puzzles, with what was played on this device too.</summary>
    public WordWheelGameData? GameData { get; set; }

    /// <summary>The back end doesn't know all of it yet, as versions of 2026 have left it. Can go in February 2027.</summary>
    public bool HasUnsentMoves { get; set; }

    /// <summary>One that may be paid for already, as versions of 2026 have left it. Can go in February 2027.</summary>
    public PendingWheelHint? PendingHint { get; set; }

    /// <summary>Paid for, as versions of 2026 have left them on this device alone. Can go in February 2027.</summary>
    public int HintsLeft { get; set; }
}
