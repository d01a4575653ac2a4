namespace Lexaloo.Events;

/// <summary>What has happened to the player's place since the last look.</summary>
public enum LeaderboardBadgeState
{
    None = 0,

    /// <summary>It wins a box now.</summary>
    RewardZone = 2,

    FirstPlace = 3,
    Overtaken = 4,
}
