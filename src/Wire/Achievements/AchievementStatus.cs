namespace Lexaloo.Wire;

public enum AchievementStatus
{
    Inactive = 0,
    Active = 1,

    /// <summary>Only who has begun it sees it, and what he has reached.</summary>
    Legacy = 2,
}
