/*
 * Presents the last interval reward of a sequence: its box and, if there is one, its badge. View
 * and click are tracked only where the sequence has a badge reward.
 */
namespace Lexaloo.Solo;

/// <summary>All stars of a sequence are won.</summary>
public sealed class SoloChallengeMasteryCompletionDialogViewModel : SoloChallengeDialogViewModel
{
    /// <summary>
    /// Without any rewards the id is null, and nothing throws here.
    /// </summary>
    public IAssetRef<object>? MysteryBoxImage =>
        ModelRoot.GetIconOfBox(SoloChallengeSequence.IntervalRewards.LastOrDefault()?.Id);

    public bool HasBadgeAsReward => SoloChallengeSequence.HasBadgeReward;

    /// <summary>
    /// Null when there are no rewards, and also when the last one has no badge.
    /// </summary>
    public IAssetRef<object>? BadgeImage =>
        SoloChallengeSequence.IntervalRewards.LastOrDefault()?.Badge is { } badge ? AssetRef.Of(badge.ImageName) : null;

    public void OnContinuePress()
    {
        TrackBadge("click");
        Close();
    }

    protected override void TrackView() => TrackBadge("view");

    /// <summary>Whoever has it from an earlier ladder gets none.</summary>
    private void TrackBadge(string action)
    {
        if (HasBadgeAsReward)
            SoloChallengeTaxonomy.TrackBadgeGrant(action, SoloChallengeSequence.BadgeRewardId, EventAndLevel);
    }
}
