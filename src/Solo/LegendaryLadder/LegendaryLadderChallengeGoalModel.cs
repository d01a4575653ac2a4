namespace Lexaloo.Solo;

/// <summary>A level of the ladder. It is completed when its target score was reached in the last run.</summary>
public sealed class LegendaryLadderChallengeGoalModel : ChallengeGoalModel
{
    private LegendaryLadderChallengeGoalConfigData? _config;

    public LegendaryLadderChallengeGoalConfigData? GetChallengeGoalConfigData() =>
        _config ??= GetChallengeGoalConfigData<LegendaryLadderChallengeGoalConfigData>();

    public override void Update(ChallengeProgress progress)
    {
        _config = null;
        base.Update(progress);
    }
}
