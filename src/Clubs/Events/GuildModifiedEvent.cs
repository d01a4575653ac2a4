using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>A club has another name, description, door or number of members.</summary>
public sealed record GuildModifiedEvent(GuildId GuildId) : IEvent;
