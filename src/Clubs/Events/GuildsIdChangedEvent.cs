using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>The player has joined a club, or isn't in it any more.</summary>
public sealed record GuildsIdChangedEvent(GuildId? OldGuildId, GuildId? NewGuildId) : IEvent;
