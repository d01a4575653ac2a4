namespace Lexaloo.Board;

/// <summary>The main action at the foot of the board.</summary>
public enum FooterButtonType
{
    Play = 0,
    NextGame = 1,
    Rematch = 2,
    CreateGame = 3,
}
