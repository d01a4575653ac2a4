namespace Lexaloo.Events;

public sealed class DoziRodoChallengeModel : ChallengeModel
{
    /// <summary>How far the player is in the races.</summary>
    public DoziRodoUserGoalData? Goal { get; set; }

    public override void Update(ChallengeResponse response)
    {
        base.Update(response);
        Goal = response.DoziRodoData ?? Goal;
    }
}
