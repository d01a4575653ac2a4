namespace Lexaloo.Home;

/// <summary>What a card after a move offers. Settings name the kinds so.</summary>
public enum AfterTurnCellType
{
    None = 0,
    Nudge = 5,
    PickMyMatch = 6,
    PlaySomeoneNew = 7,
    Rematch = 10,
    YourMove = 15,
}
