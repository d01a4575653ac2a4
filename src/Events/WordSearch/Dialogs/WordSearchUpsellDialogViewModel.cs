namespace Lexaloo.Events;

/// <summary>Reminds who knows the word search that there is one today.</summary>
public sealed class WordSearchUpsellDialogViewModel : DialogViewModelBase
{
    private string _answer = "dismiss";

    public static string CategoryName => ModelRoot.WordSearchManager.BoardModel?.CategoryName ?? "";

    public void OnCtaPressed()
    {
        _answer = "click";
        Close();
        ModelRoot.WordSearchUIManager.ShowWordSearchScreen().DoNotAwait(Log<WordSearchUpsellDialogViewModel>.Instance);
    }

    public void OnClosePressed() => Close();

    public override void WillClose() => WordSearchTaxonomy.TrackUpsellDialog(_answer);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        WordSearchTaxonomy.TrackUpsellDialog("view");
    }
}
