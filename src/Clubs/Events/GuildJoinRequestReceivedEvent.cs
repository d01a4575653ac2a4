namespace Lexaloo.Clubs;

/// <summary>Somebody has just asked to join the player's club.</summary>
public sealed record GuildJoinRequestReceivedEvent(UserModel UserModel) : IEvent;
