namespace Lexaloo.Events;

/// <summary>Tells of today's word search.</summary>
public sealed class WordSearchIntroDialogViewModel : DialogViewModelBase
{
    public void OnCtaPressed()
    {
        Close();
        ModelRoot.WordSearchUIManager.ShowWordSearchScreen().DoNotAwait(Log<WordSearchIntroDialogViewModel>.Instance);
    }

    /// <summary>Who doesn't want it isn't asked again.</summary>
    public void OnClosePressed()
    {
        ModelRoot.WordSearchManager.MarkFtueInfoDialogSeen();
        Close();
    }
}
