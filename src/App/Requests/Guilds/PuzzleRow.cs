namespace Lexaloo.App;

/// <summary>What a player has written in a daily puzzle.</summary>
/// <param name="EndsAt">The end of its day.</param>
/// <param name="Index">From 0.</param>
public sealed record PuzzleRow(long EndsAt, int Index, string Word);
