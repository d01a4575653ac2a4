namespace Lexaloo.Events;

/// <summary>Tells of today's crossword.</summary>
public sealed class CrosswordsIntroDialogViewModel : DialogViewModelBase
{
    public void OnCtaPressed()
    {
        CrosswordsTaxonomy.TrackIntroDialog(isClicked: true);
        Close();
        ModelRoot
            .CrosswordsUIManager.BeginCrosswordPuzzleScreenEntryFlowAsync()
            .DoNotAwait(Log<CrosswordsIntroDialogViewModel>.Instance);
    }

    public void OnClosePressed()
    {
        CrosswordsTaxonomy.TrackIntroDialog(isClicked: false);
        Close();
    }
}
