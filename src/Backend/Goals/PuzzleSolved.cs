namespace Lexaloo.Backend;

/// <summary>A player has solved one of the day's or the week's puzzles, whichever.</summary>
internal sealed record PuzzleSolved(HqxId Player, int Count = 1, bool IsWordSearch = false);
