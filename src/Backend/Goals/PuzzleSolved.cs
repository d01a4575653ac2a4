namespace Lexaloo.Backend;

/// <summary>A player has solved one of the day's or the week's puzzles, whichever.</summary>
/// <param name="Time">Of the day for which it counts.</param>
internal sealed record PuzzleSolved(HqxId Player, DateTimeOffset Time, int Count = 1, bool IsWordSearch = false);
