using Lexaloo.People;

namespace Lexaloo.Events;

public sealed class QuickPlayLeaderboardModel
{
    /// <summary>None for who has no points this week.</summary>
    public LeaderboardModel? CurrentLeaderboard { get; set; }

    public LeaderboardModel? PreviousLeaderboard { get; set; }
}
