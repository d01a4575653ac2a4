namespace Lexaloo.People;

/// <summary>A box for bringing so many friends.</summary>
/// <param name="Tier">How many.</param>
/// <param name="Reward">The id of the box's package.</param>
public sealed record TierGoalReward(int Tier, string Reward);
