namespace Lexaloo.People;

public sealed class LeaderboardsUIManagerModel
{
    /// <summary>When the player last left the table; none in a new week.</summary>
    public long? LastSeenRankForCurrentUser { get; set; }

    [Explained]
    public bool HasSeenFTUE { get; set; }

    [Explained]
    public bool HasSeenRewardsFTUETooltip { get; set; }

    /// <summary>Of the finished week whose result the player has seen.</summary>
    public string? LastSeenPreviousLeaderboardId { get; set; }

    public string? LastSeenCurrentLeaderboardId { get; set; }
}
