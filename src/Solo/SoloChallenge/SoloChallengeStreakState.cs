namespace Lexaloo.Solo;

public enum SoloChallengeStreakState
{
    /// <summary>Enough wins in a row for better tiles.</summary>
    Active = 0,
    InProgress = 1,
    Inactive = 2,
}
