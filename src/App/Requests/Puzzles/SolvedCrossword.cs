namespace Lexaloo.App;

public sealed record SolvedCrossword(string PuzzleId, int Seconds) : PlayDeed;
