namespace Lexaloo.Events;

public sealed class QuickPlayLeaderboardUIDataModel
{
    /// <summary>When the player last left the table, from 0; none in a new week.</summary>
    public long? LastSeenRankForCurrentUser { get; set; }

    /// <summary>Of the finished week whose result the player has seen.</summary>
    public string? LastSeenPreviousLeaderboardId { get; set; }
}
