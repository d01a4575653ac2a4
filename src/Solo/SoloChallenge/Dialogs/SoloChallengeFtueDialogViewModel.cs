namespace Lexaloo.Solo;

/// <summary>What the solo challenge is, to who meets it for the first time.</summary>
public sealed class SoloChallengeFtueDialogViewModel : SoloChallengeDialogViewModel
{
    public string ButtonKey => IsOnLadder ? "solo_ok" : "solo_ftue_go";

    public static bool IsOnLadder =>
        ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.SoloChallengeLadder;

    public void OnPress()
    {
        SoloChallengeTaxonomy.TrackFTUEDialogClick();
        if (!IsOnLadder)
            ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(SoloChallengeSequence, autostart: false);
        Close();
    }

    protected override void TrackView() => SoloChallengeTaxonomy.TrackFTUEDialogView();
}
