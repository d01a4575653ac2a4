using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>Goals that a player has for himself.</summary>
public class PersonalChallengeModel : ChallengeModel
{
    private bool _hasInitializedPendingGoals;

    public override ChallengeGroup Group => ChallengeGroup.Personal;

    [JsonIgnore]
    public bool HasNewGoals => Progress?.Any(static goal => goal.LocalState.IsNew) == true;

    /// <summary>Marks the goals that are open when the app begins. Later calls do nothing.</summary>
    public void InitializePendingGoals()
    {
        if (_hasInitializedPendingGoals)
            return;
        foreach (var goal in (Progress ?? []).Where(static goal => !goal.IsGoalComplete()))
            goal.LocalState.IsPendingInSession = true;
        _hasInitializedPendingGoals = true;
    }
}
