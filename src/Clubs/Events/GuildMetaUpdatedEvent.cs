using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>A club has another shield, league, boost or game of one word.</summary>
public sealed record GuildMetaUpdatedEvent(GuildId GuildId) : IEvent;
