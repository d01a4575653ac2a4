namespace Lexaloo.Solo;

/// <summary>What stars are for, once there are some.</summary>
public sealed class SoloChallengeMasteryIntroDialogViewModel : SoloChallengeDialogViewModel
{
    public IReadOnlyList<SoloChallengeIntervalReward> Rewards => SoloChallengeSequence.IntervalRewards;

    protected override void TrackView() => SoloChallengeTaxonomy.TrackMasteryIntroFTUEDisplayed(EventAndLevel);
}
