using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>Somebody has joined or left a club, or its members are known now.</summary>
public sealed record GuildMemberListUpdatedEvent(GuildId GuildId) : IEvent;
