namespace Lexaloo.Goals;

/// <summary>How far the player is in a month's calendar.</summary>
public sealed class DailyLoginBonusModelV1
{
    public string? InProgressCalendarId { get; set; }

    /// <summary>0 before the first.</summary>
    public int LastCollectedDay { get; set; }

    /// <summary>From when on the next day can be taken, in seconds of Unix time.</summary>
    public long NextClaimTimestamp { get; set; }
}
