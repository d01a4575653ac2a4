namespace Lexaloo.Goals;

/// <param name="IsCurrent">The player is at this one.</param>
public sealed record GoalSegment(PersonalChallengeModel Challenge, ChallengeGoalModel Goal, bool IsCurrent);
