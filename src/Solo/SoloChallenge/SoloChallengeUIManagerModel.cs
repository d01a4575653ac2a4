namespace Lexaloo.Solo;

/// <summary>What the player was shown of the solo challenge.</summary>
public sealed class SoloChallengeUIManagerModel
{
    /// <summary>When tickets were last offered unasked, by the ids of sequences, in seconds of Unix time.</summary>
    public Dictionary<int, long> LowOnTicketsLastShown { get; set; } = [];

    /// <summary>When another move was last bought for coins, in seconds of Unix time.</summary>
    public long LatestDesperateBuyCoinPurchaseTimestamp { get; set; }

    /// <summary>The moves that scenes have paid for on the day of the last one.</summary>
    public int WatchToEarnDesperateBuyDailyCount { get; set; }
    public DateTime DesperateBuyDailyDateTime { get; set; }
    public bool HasSeenFtue { get; set; }
    public bool HasSeenMasteryRewardsIntro { get; set; }
    public bool HasSeenEnergyFtue { get; set; }
    public bool HasSeenTimedWordRadarFtue { get; set; }
    public bool HasSeenStreaksFtue { get; set; }
    public bool HasSeenMasteryIntroTooltip { get; set; }
    public bool HasSeenMasteryStarFtueTooltip { get; set; }
}
