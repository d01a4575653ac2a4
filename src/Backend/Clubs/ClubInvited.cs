namespace Lexaloo.Backend;

/// <summary>Somebody is invited into a club.</summary>
internal sealed record ClubInvited(GuildId Club, HqxId Player);
