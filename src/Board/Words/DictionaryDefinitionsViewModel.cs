namespace Lexaloo.Board;

/// <summary>The first meaning of a word, and the way to the others.</summary>
public sealed class DictionaryDefinitionsViewModel : ViewModelBase
{
    private DictionaryDefinitionsModel? _model;

    public string Word => _model?.Word ?? "";

    public string Pronunciation => Entry?.PronunciationIpa is { Length: > 0 } sound ? $"[ {sound} ]" : "";

    public string PartOfSpeech =>
        Entry?.FirstPartOfSpeech is { } part ? DictionaryDefinitionResponse.HeadingOf(part) : "";

    public bool ShowPartOfSpeech => Entry?.FirstDefinition is not null;

    public string Definition =>
        Entry?.FirstDefinition is { } first ? $"1. {first}"
        : Entry is null ? LocMain.Text("dictionary_offline")
        : LocMain.Text("dictionary_no_definition_found", Word);

    public bool ShowPlayAudioButton => !string.IsNullOrEmpty(Entry?.AudioFile);

    private DictionaryDefinitionResponse? Entry => _model?.WordModel;

    public void PlayAudio()
    {
        ModelRoot.DictionaryManager.PlayWordAudio(Word).DoNotAwait(Log<DictionaryDefinitionsViewModel>.Instance);
        DictionaryTaxonomy.TrackSpeakerPress(Word, isFromMiniDialog: true);
    }

    public void ShowFullDefinition()
    {
        (ParentViewModel as DialogViewModelBase)?.Close();
        ModelRoot.DictionaryUIManager.ShowDictionaryScreen(Word);
        DictionaryTaxonomy.TrackFullDefinitionPress(Word, isFromMiniDialog: true);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _model = data.ElementAtOrDefault(0) as DictionaryDefinitionsModel;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(Pronunciation));
        NotifyPropertyChanged(nameof(PartOfSpeech));
        NotifyPropertyChanged(nameof(ShowPartOfSpeech));
        NotifyPropertyChanged(nameof(Definition));
        NotifyPropertyChanged(nameof(ShowPlayAudioButton));
    }
}
