/*
 * Feeds a progress bar with the share of a sequence's stars already earned and with the prizes
 * placed along it. InitializeInternal has to receive the sequence first, since the other
 * properties are computed from it on each read.
 */
namespace Lexaloo.Solo;

/// <summary>How far it is to each prize for stars.</summary>
public sealed class SoloChallengeMasteryProgressBarViewModel : ViewModelBase
{
    public SoloChallengeSequence SoloChallengeSequence { get; private set; } = null!;
    /// <summary>
    /// Stars still to come on the ladder screen are held back: 12 earned of 48 with 3 to come gives
    /// 9 / 48 = 0.1875.
    /// </summary>
    public float Progress =>
        (SoloChallengeSequence.MasteryProgress - (Object.Above<SoloChallengeLadderScreenViewModel>()?.StarsToCome ?? 0))
        / (float)SoloChallengeSequence.MasteryStarTotal;
    public IReadOnlyList<SoloChallengeIntervalReward> Rewards => SoloChallengeSequence.IntervalRewards;

    /// <summary>Where each prize lies on the bar.</summary>
    public IReadOnlyList<float> RewardIconDistanceMultipliers =>
        [.. Rewards.Select(static reward => reward.RewardPercent)];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeSequence sequence))
            return;
        SoloChallengeSequence = sequence;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
