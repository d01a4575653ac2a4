namespace Lexaloo.Solo;

/// <summary>What the solo challenge is, to who meets it for the first time.</summary>
public sealed class SoloChallengeFtueDialogViewModel : SoloChallengeDialogViewModel
{
    public string ButtonKey => IsOnLadder ? "solo_ok" : "solo_ftue_go";

    /// <summary>When it came. A game that begins meanwhile isn't left for the ladder again.</summary>
    public bool IsOnLadder { get; private set; }

    public void OnPress()
    {
        SoloChallengeTaxonomy.TrackFTUEDialogClick();
        if (!IsOnLadder)
            ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(SoloChallengeSequence, autostart: false);
        Close();
    }

    /// <summary>He is shown where to find it then.</summary>
    public void OnLater()
    {
        Close();
        ModelRoot.SoloChallengeUIManager.ShowGameListFtue(SoloChallengeSequence);
    }

    protected override bool TakeData(object?[] data)
    {
        IsOnLadder = ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.SoloChallengeLadder;
        return base.TakeData(data);
    }

    protected override void TrackView() => SoloChallengeTaxonomy.TrackFTUEDialogView();
}
