namespace Lexaloo.Events;

/// <summary>Tells a new player of both puzzles of the day, and asks which he wants.</summary>
public sealed class WordSearchOrCrosswordsIntroDialogViewModel : DialogViewModelBase
{
    public void OnCtaPressed()
    {
        Close();
        Run(ModelRoot.WordSearchUIManager.ShowWordSearchScreen());
    }

    public void OnPlayCrosswordsPress()
    {
        Close();
        Run(ModelRoot.CrosswordsUIManager.BeginCrosswordPuzzleScreenEntryFlowAsync());
    }

    public void OnClosePressed() => Close();

    private static void Run(Task task) => task.DoNotAwait(Log<WordSearchOrCrosswordsIntroDialogViewModel>.Instance);
}
