/*
 * Shows the box of the interval reward just reached and how far the next one is. The next one is
 * the first in list order with a goal above the player's stars: with goals of 5 and 10, 7 stars
 * leave 3 missing, and 10 leave 0.
 */
namespace Lexaloo.Solo;

/// <summary>There are enough stars for a prize.</summary>
public sealed class SoloChallengeMasteryMilestoneDialogViewModel : SoloChallengeDialogViewModel
{
    public IAssetRef<object>? MysteryBoxImage =>
        ModelRoot.GetIconOfBox(SoloChallengeSequence.PreviousIntervalReward?.Id);

    /// <summary>So many stars more bring the next one.</summary>
    public int Missing =>
        SoloChallengeSequence.IntervalRewards.FirstOrDefault(reward => reward.StarGoal > MasteryStars) is { } next
            ? next.StarGoal - MasteryStars
            : 0;

    private int IntervalCount => SoloChallengeSequence.CurrentIntervalRewardIndex;

    public void OnContinuePress()
    {
        SoloChallengeTaxonomy.TrackMasteryIntervalDialog("clicked", IntervalCount, EventAndLevel);
        Close();
    }

    protected override void TrackView() =>
        SoloChallengeTaxonomy.TrackMasteryIntervalDialog("viewed", IntervalCount, EventAndLevel);
}
