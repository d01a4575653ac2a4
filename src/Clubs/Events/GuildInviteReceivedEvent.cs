namespace Lexaloo.Clubs;

/// <summary>Somebody has just invited the player into a club.</summary>
public sealed record GuildInviteReceivedEvent(GuildModel GuildModel, UserModel? UserModel) : IEvent;
