namespace Lexaloo.Backend;

/// <summary>Somebody is in a club now, also who has founded it.</summary>
internal sealed record ClubJoined(GuildId Club, HqxId Player);
