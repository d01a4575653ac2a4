namespace Lexaloo.App;

public enum CardSize
{
    Small = 0,
    Medium = 1,
    Large = 2,
    Special = 3,
    Pair = 4,
}
