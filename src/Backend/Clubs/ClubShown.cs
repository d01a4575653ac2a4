using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A club is about to be shown. Features add their parts, such as its league or its boost.</summary>
internal sealed record ClubShown(GuildId Club, GuildMetaData Meta);
