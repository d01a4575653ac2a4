namespace Lexaloo.Goals;

public enum RewardsPassRewardState
{
    /// <summary>The level isn't reached, or the pass isn't bought.</summary>
    Locked,

    /// <summary>It waits for the player.</summary>
    Claimable,
    Claimed,
}
