namespace Lexaloo.Clubs;

/// <summary>What was seen on this device.</summary>
public sealed class GuildsTrophyUIManagerModel
{
    public long LastSeenBoostExpirationTimestampSeconds { get; set; }
}
