namespace Lexaloo.People;

/// <summary>What the standings have to say.</summary>
public enum RewardedLeaderboardsStatus
{
    Loading,

    /// <summary>Nothing is known, and nothing can be asked.</summary>
    Offline,

    /// <summary>Opens with the player's moves.</summary>
    Locked,

    OptedOut,

    /// <summary>The player hasn't scored yet.</summary>
    NewWeek,

    /// <summary>The next week is about to begin.</summary>
    EndOfWeek,

    /// <summary>The table shows.</summary>
    Unlocked,
}
