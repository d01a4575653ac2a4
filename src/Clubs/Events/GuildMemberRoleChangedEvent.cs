using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>A member of the player's club has another role.</summary>
public sealed record GuildMemberRoleChangedEvent(Pid PlayerId, GuildId? GuildId) : IEvent;
