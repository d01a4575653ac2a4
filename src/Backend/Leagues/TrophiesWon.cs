namespace Lexaloo.Backend;

/// <summary>A player has won trophies for his club.</summary>
/// <param name="Time">Of the day for which they count.</param>
internal sealed record TrophiesWon(HqxId Player, DateTimeOffset Time);
