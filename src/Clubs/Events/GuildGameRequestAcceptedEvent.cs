namespace Lexaloo.Clubs;

/// <summary>The player has begun a game with a member who had asked for one.</summary>
public sealed record GuildGameRequestAcceptedEvent(long MessageId) : IEvent;
