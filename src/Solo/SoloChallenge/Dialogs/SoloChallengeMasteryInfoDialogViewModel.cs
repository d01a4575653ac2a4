/*
 * Lists the interval rewards of a sequence and tracks the same dialog twice, as "viewed" when it
 * is shown and as "close" when the button is pressed.
 */
namespace Lexaloo.Solo;

/// <summary>The prizes for stars.</summary>
public sealed class SoloChallengeMasteryInfoDialogViewModel : SoloChallengeDialogViewModel
{
    public IReadOnlyList<SoloChallengeIntervalReward> Rewards => SoloChallengeSequence.IntervalRewards;

    public void OnCTAClicked()
    {
        SoloChallengeTaxonomy.TrackMasteryRewardsMiniDialog("close", SoloChallengeSequence);
        Close();
    }

    protected override void TrackView() =>
        SoloChallengeTaxonomy.TrackMasteryRewardsMiniDialog("viewed", SoloChallengeSequence);
}
