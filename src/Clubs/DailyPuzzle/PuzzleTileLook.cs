namespace Lexaloo.Clubs;

/// <summary>What a place of the puzzle looks like. Those that were judged come last.</summary>
public enum PuzzleTileLook
{
    Empty = 0,
    Written = 1,
    Wrong = 2,
    Elsewhere = 3,
    Right = 4,
}
