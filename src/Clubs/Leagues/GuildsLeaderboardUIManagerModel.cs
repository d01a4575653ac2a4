namespace Lexaloo.Clubs;

/// <summary>What was seen on this device alone.</summary>
public sealed class GuildsLeaderboardUIManagerModel
{
    /// <summary>Names the ranked week whose results the player knows.</summary>
    public string LastSeenPreviousLeaderboardPeriodKey { get; set; } = "";

    /// <summary>The week of whose end he will be reminded.</summary>
    public string ScheduledNotifLeaderboardKey { get; set; } = "";
}
