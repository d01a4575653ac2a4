namespace Lexaloo.Board;

public enum EndOfGameResult
{
    Win,
    Lose,
    Tie,
}
