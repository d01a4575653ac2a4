namespace Lexaloo.Solo;

/// <summary>The bag of a sequence holds other tiles than usual.</summary>
public sealed class SoloChallengeNewTilebagDialogViewModel : SoloChallengeDialogViewModel
{
    protected override void TrackView() =>
        SoloChallengeTaxonomy.TrackNewTileBagDialogView(
            SoloChallengeSequence.Id,
            SoloChallengeSequence.LatestPlayableGoal?.Index ?? 0
        );
}
