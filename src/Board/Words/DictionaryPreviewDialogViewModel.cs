namespace Lexaloo.Board;

/// <summary>What one or two words mean, in short.</summary>
public sealed class DictionaryPreviewDialogViewModel : DialogViewModelBase
{
    public DictionaryDefinitionsModel? WordFirst { get; private set; }

    public DictionaryDefinitionsModel? WordSecond { get; private set; }

    public bool ShowSecondWord => WordSecond is not null;

    public override void WillClose()
    {
        DictionaryTaxonomy.TrackDialogClosed(WordFirst?.Word, WordSecond?.Word, isFromMiniDialog: true);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (data.Length is not (1 or 2))
        {
            Log<DictionaryPreviewDialogViewModel>.Error("Expected 1 or 2 items, but found {0} items", data.Length);
            return;
        }
        (WordFirst, WordSecond) = (ModelOf(data[0]), ModelOf(data.ElementAtOrDefault(1)));
        NotifyPropertyChanged(nameof(WordFirst));
        NotifyPropertyChanged(nameof(WordSecond));
        NotifyPropertyChanged(nameof(ShowSecondWord));
        DictionaryTaxonomy.TrackDictionaryScreenView(WordFirst?.Word, isFromMiniDialog: true);
    }

    private static DictionaryDefinitionsModel? ModelOf(object? word) =>
        word is string { Length: > 0 } text
            ? new(text, ModelRoot.DictionaryManager.GetCachedWordDefinition(text))
            : null;
}
