namespace Lexaloo.Backend;

/// <summary>A player has won trophies for his club.</summary>
internal sealed record TrophiesWon(HqxId Player);
