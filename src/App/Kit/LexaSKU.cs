namespace Lexaloo.App;

/// <summary>The editions of the game.</summary>
public enum LexaSKU
{
    Lexa3 = 0,
    Lexa2 = 1,
    Lexa1 = 2,
}
