namespace Lexaloo.Goals;

public sealed record PersonalChallengeGoalDefinition(PersonalChallengeModel Challenge, ChallengeGoalModel Goal)
{
    /// <summary>Whether it is the same one, also after new numbers have come.</summary>
    public bool IsSameAs(PersonalChallengeGoalDefinition? other) =>
        other is not null && (Challenge.Id, Goal.Index) == (other.Challenge.Id, other.Goal.Index);
}
