namespace Lexaloo.App;

public sealed record SolvedWordSearch(string PuzzleId) : PlayDeed;
