namespace Lexaloo.People;

public sealed class IncentivizedNotificationModel
{
    /// <summary>When the player was asked last, in seconds of Unix time.</summary>
    public long LastShown { get; set; }

    /// <summary>His moves against others since the count began.</summary>
    public int GameMoveCount { get; set; }

    /// <summary>He went to allow notices, and was promised coins for that.</summary>
    public bool UserAcceptedDialogWithReward { get; set; }
}
