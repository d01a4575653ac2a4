namespace Lexaloo.Events;

public sealed record UnsentCrossword(string PuzzleId, int Seconds);
