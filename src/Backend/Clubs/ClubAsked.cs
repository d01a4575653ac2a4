namespace Lexaloo.Backend;

/// <summary>Somebody asks to join a club that isn't open.</summary>
internal sealed record ClubAsked(GuildId Club, HqxId Player);
