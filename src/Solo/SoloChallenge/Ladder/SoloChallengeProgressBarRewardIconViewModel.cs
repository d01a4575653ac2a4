/*
 * Shows one star prize: its goal, its picture, whether it has been reached and whether it is the
 * next. The reward comes as an argument, but the sequence is taken from the parent, so the parent
 * must have its sequence before its icons are initialized.
 */
namespace Lexaloo.Solo;

/// <summary>A prize for stars.</summary>
public sealed class SoloChallengeProgressBarRewardIconViewModel : ViewModelBase
{
    private SoloChallengeIntervalReward _reward = null!;
    private SoloChallengeSequence? _sequence;

    public int IntervalGoal => _reward.StarGoal;
    /// <summary>
    /// Without a sequence the comparison with null is false, so the prize counts as not reached.
    /// </summary>
    public bool IsGoalComplete => _sequence?.MasteryProgress >= _reward.StarGoal;

    /// <summary>It is the next one.</summary>
    public bool IsRelevantStarReward =>
        _sequence is { IsMasteryCompleted: false } sequence
        && sequence.IntervalRewards[sequence.CurrentIntervalRewardIndex] == _reward;
    public IAssetRef<object>? MysteryBoxImage => ModelRoot.GetIconOfBox(_reward.Id);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeIntervalReward reward, out int _))
            return;
        _reward = reward;
        // Under any other parent the icon still shows its goal and picture, but is neither
        // complete nor next.
        _sequence = parent switch
        {
            SoloChallengeMasteryProgressBarViewModel bar => bar.SoloChallengeSequence,
            SoloChallengeDialogViewModel dialog => dialog.SoloChallengeSequence,
            _ => null,
        };
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
