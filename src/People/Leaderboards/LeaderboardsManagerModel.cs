namespace Lexaloo.People;

public sealed class LeaderboardsManagerModel
{
    /// <summary>That of this week.</summary>
    public LeaderboardModel? CurrentLeaderboard { get; set; }

    /// <summary>That of the last week in which the player played.</summary>
    public LeaderboardModel? PreviousLeaderboard { get; set; }

    public LeaderboardModel? FriendsLeaderboard { get; set; }
}
