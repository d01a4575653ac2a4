namespace Lexaloo.Clubs;

/// <summary>The player has founded a club.</summary>
public sealed record GuildCreatedEvent(GuildModel GuildModel) : IEvent;
