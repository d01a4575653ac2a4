namespace Lexaloo.Clubs;

/// <summary>The player's club has another league, boost or game of one word.</summary>
public sealed record GuildsHqxMetaDataUpdatedHubletEvent(GuildMetaData EventData) : IEvent;
