namespace Lexaloo.Goals;

/// <summary>The player has bought the gold pass for the sake of its goal, and looks at that again.</summary>
public sealed class RewardsPassUnlockPremiumCellEvent : SingletonEvent<RewardsPassUnlockPremiumCellEvent>;
