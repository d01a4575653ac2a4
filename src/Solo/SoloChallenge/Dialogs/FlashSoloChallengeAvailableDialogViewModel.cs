namespace Lexaloo.Solo;

/// <summary>Tells that a ladder for the weekend has begun.</summary>
public sealed class FlashSoloChallengeAvailableDialogViewModel : SoloChallengeDialogViewModel
{
    public long TimeLeftInSeconds => SoloChallengeSequence.SequenceChallengeModel.TimeLeftSeconds;

    public void OnPlayNowPress()
    {
        SoloChallengeTaxonomy.TrackFlashSoloChallengeUpsell("play_game", SoloChallengeSequence);
        ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(SoloChallengeSequence, autostart: false);
        Close();
    }

    protected override void TrackView() =>
        SoloChallengeTaxonomy.TrackFlashSoloChallengeUpsell("view", SoloChallengeSequence);
}
