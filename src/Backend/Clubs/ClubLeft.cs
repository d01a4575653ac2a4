namespace Lexaloo.Backend;

/// <summary>Somebody isn't in his club any more, whoever wanted that.</summary>
internal sealed record ClubLeft(GuildId Club, HqxId Player);
