namespace Lexaloo.Solo;

/// <summary>All stars of a sequence are won.</summary>
public sealed class SoloChallengeMasteryCompletionDialogViewModel : SoloChallengeDialogViewModel
{
    public IAssetRef<object>? MysteryBoxImage =>
        ModelRoot.GetIconOfBox(SoloChallengeSequence.IntervalRewards.LastOrDefault()?.Id);

    public bool HasBadgeAsReward => SoloChallengeSequence.HasBadgeReward;

    public IAssetRef<object>? BadgeImage =>
        SoloChallengeSequence.IntervalRewards.LastOrDefault()?.Badge is { } badge ? AssetRef.Of(badge.ImageName) : null;

    public void OnContinuePress()
    {
        SoloChallengeTaxonomy.TrackBadgeGrant("click", SoloChallengeSequence.BadgeRewardId, EventAndLevel);
        Close();
    }

    protected override void TrackView() =>
        SoloChallengeTaxonomy.TrackBadgeGrant("view", SoloChallengeSequence.BadgeRewardId, EventAndLevel);
}
