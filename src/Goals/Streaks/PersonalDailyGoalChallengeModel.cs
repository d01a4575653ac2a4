namespace Lexaloo.Goals;

/// <summary>The goals of a day, with the streak of days on which the player has claimed some.</summary>
public sealed class PersonalDailyGoalChallengeModel : PersonalChallengeModel
{
    /// <summary>As the back end told it last; none without a streak.</summary>
    public PersonalDailyGoalsStreaksData? Streak { get; set; }

    public override void Update(ChallengeResponse response)
    {
        base.Update(response);
        Streak = response.DailyGoalStreaks;
    }
}
