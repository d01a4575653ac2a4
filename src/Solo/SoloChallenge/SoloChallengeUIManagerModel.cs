namespace Lexaloo.Solo;

/// <summary>What the player was shown of the solo challenge.</summary>
public sealed class SoloChallengeUIManagerModel
{
    /// <summary>When tickets were last offered unasked, by the ids of sequences, in seconds of Unix time.</summary>
    public Dictionary<int, long> LowOnTicketsLastShown { get; set; } = [];
    public bool HasSeenFtue { get; set; }
    public bool HasSeenMasteryRewardsIntro { get; set; }
    public bool HasSeenEnergyFtue { get; set; }
    public bool HasSeenTimedWordRadarFtue { get; set; }
    public bool HasSeenStreaksFtue { get; set; }
    public bool HasSeenMasteryIntroTooltip { get; set; }
    public bool HasSeenMasteryStarFtueTooltip { get; set; }
}
