using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>A club has another name, description or door.</summary>
public sealed record GuildModifiedEvent(GuildId GuildId) : IEvent;
