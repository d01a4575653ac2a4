namespace Lexaloo.Solo;

/// <summary>What the player was shown of the solo challenge.</summary>
public sealed class SoloChallengeUIManagerModel
{
    /// <summary>When tickets were last offered unasked, by the ids of sequences, in seconds of Unix time.</summary>
    public Dictionary<int, long> LowOnTicketsLastShown { get; set; } = [];

    [Explained]
    public bool HasSeenFtue { get; set; }

    [Explained]
    public bool HasSeenMasteryRewardsIntro { get; set; }

    [Explained]
    public bool HasSeenEnergyFtue { get; set; }

    [Explained]
    public bool HasSeenTimedWordRadarFtue { get; set; }

    [Explained]
    public bool HasSeenStreaksFtue { get; set; }

    [Explained]
    public bool HasSeenMasteryIntroTooltip { get; set; }

    [Explained]
    public bool HasSeenMasteryStarFtueTooltip { get; set; }
}
