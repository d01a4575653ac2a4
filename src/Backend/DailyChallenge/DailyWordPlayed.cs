namespace Lexaloo.Backend;

/// <summary>A player has laid his word on one of the day's boards.</summary>
internal sealed record DailyWordPlayed(HqxId Player, DateTimeOffset Day);
