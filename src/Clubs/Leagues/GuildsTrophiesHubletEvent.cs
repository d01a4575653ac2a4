namespace Lexaloo.Clubs;

/// <summary>A club on the player's board has won trophies.</summary>
public sealed record GuildsTrophiesHubletEvent(HubletHqxGuildsTrophiesResponse EventData) : IEvent;
