namespace Lexaloo.Goals;

/// <summary>Tells of a goal, or of the streak that it keeps.</summary>
public sealed record RewardsPassInlineNotificationConfig(PersonalChallengeModel Challenge, ChallengeGoalModel Goal)
    : StandardInlineNotificationConfig
{
    public bool ShowStreaksInline { get; init; }
}
