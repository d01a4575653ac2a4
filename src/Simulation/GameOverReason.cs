namespace Lexaloo.Simulation;

public enum GameOverReason
{
    None = 0,
    YouResigned = 1,
    TheyResigned = 2,
    Win = 3,
    Lose = 4,
    Tie = 5,
    YouDeclined = 6,
    TheyDeclined = 7,
    YouTimedOut = 8,
    TheyTimedOut = 9,
}
