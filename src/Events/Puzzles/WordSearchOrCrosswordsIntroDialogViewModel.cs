namespace Lexaloo.Events;

/// <summary>Tells a new player of both puzzles of the day, and asks which he wants.</summary>
public sealed class WordSearchOrCrosswordsIntroDialogViewModel : DialogViewModelBase
{
    public void OnCtaPressed()
    {
        WordSearchTaxonomy.TrackNewUserDialogClicked("word_search");
        Close();
        Run(ModelRoot.WordSearchUIManager.ShowWordSearchScreen());
    }

    public void OnPlayCrosswordsPress()
    {
        WordSearchTaxonomy.TrackNewUserDialogClicked("crosswords");
        Close();
        Run(ModelRoot.CrosswordsUIManager.BeginCrosswordPuzzleScreenEntryFlowAsync());
    }

    /// <summary>Games with others wait in the list below.</summary>
    public void OnClosePressed()
    {
        WordSearchTaxonomy.TrackNewUserDialogClicked("play_friends");
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        WordSearchTaxonomy.TrackNewUserDialogViewed();
    }

    private static void Run(Task task) => task.DoNotAwait(Log<WordSearchOrCrosswordsIntroDialogViewModel>.Instance);
}
