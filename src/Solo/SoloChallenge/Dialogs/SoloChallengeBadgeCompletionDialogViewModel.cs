namespace Lexaloo.Solo;

/// <summary>All opponents of a sequence are beaten, and there is a badge for it.</summary>
public sealed class SoloChallengeBadgeCompletionDialogViewModel : SoloChallengeDialogViewModel
{
    private Badge _badge = null!;

    public IAssetRef<object>? BadgeImage => AssetRef.Of(_badge.ImageName);

    public string BadgeTitle => LocMain.Text($"badge_{_badge.BadgeId}");

    public void OnContinuePress()
    {
        SoloChallengeTaxonomy.TrackBadgeGrant("click", _badge.BadgeId, EventAndLevel);
        Close();
    }

    protected override bool TakeData(object?[] data)
    {
        if (
            !ValidateArguments(data, out SoloChallengeSequence sequence, out SoloChallenge ladder)
            || ladder.Badge is not { } badge
        )
            return false;
        Take(sequence);
        _badge = badge;
        return true;
    }

    protected override void TrackView() => SoloChallengeTaxonomy.TrackBadgeGrant("view", _badge.BadgeId, EventAndLevel);
}
