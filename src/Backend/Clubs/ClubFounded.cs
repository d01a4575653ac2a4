namespace Lexaloo.Backend;

/// <summary>A person has founded a club, and leads it.</summary>
internal sealed record ClubFounded(GuildId Club);
