namespace Lexaloo.Goals;

/// <summary>This day's part of the streak fills before the player's eyes.</summary>
public sealed class RewardPassPlayDailyGoalStreaksAnimation : SingletonEvent<RewardPassPlayDailyGoalStreaksAnimation>;
