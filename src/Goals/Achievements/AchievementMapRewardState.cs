namespace Lexaloo.Goals;

public enum AchievementMapRewardState
{
    /// <summary>It waits for the player.</summary>
    Ready = 0,
    Locked = 1,
    Claimed = 2,
}
