namespace Lexaloo.Solo;

public enum MovesRemainingStrength
{
    High = 0,
    Medium = 1,
    Low = 2,
    NoMoves = 3,
}
