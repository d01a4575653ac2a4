namespace Lexaloo.Game;

/// <summary>How a game ended for the player.</summary>
public enum GameOverType
{
    YouDeclined = 0,
    TheyDeclined = 1,
    YouTimedOut = 2,
    TheyTimedOut = 3,
    YouResigned = 4,
    TheyResigned = 5,
    YouTied = 6,
    YouWon = 7,
    TheyWon = 8,
}
