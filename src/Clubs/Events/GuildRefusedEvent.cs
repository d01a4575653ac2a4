namespace Lexaloo.Clubs;

/// <summary>A club that the player has asked doesn't take him.</summary>
public sealed record GuildRefusedEvent(GuildModel Guild) : IEvent;
