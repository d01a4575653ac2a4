namespace Lexaloo.Events;

/// <summary>Tells of today's word search.</summary>
public sealed class WordSearchIntroDialogViewModel : DialogViewModelBase
{
    public void OnCtaPressed()
    {
        WordSearchTaxonomy.TrackNewUserDialogClicked("word_search");
        Close();
        ModelRoot.WordSearchUIManager.ShowWordSearchScreen().DoNotAwait(Log<WordSearchIntroDialogViewModel>.Instance);
    }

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
}
