namespace Lexaloo.Board;

/// <summary>The word of the day, and those of the days before. One that is chosen shows in the dictionary.</summary>
public sealed class WotdDictionaryViewModel : DialogViewModelBase, IEventSubscriber<DictionaryWordSelectedEvent>
{
    public IReadOnlyList<ISection> Sections { get; private set; } = [];

    public bool ShowEmptyPastWordsList => Sections.Count == 0;

    public void OnEvent(DictionaryWordSelectedEvent eventData) => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DictionaryWordSelectedEvent>(this);
        var words = ModelRoot.WotdManager;
        words.FetchDefinitionIfNeeded().DoNotAwait(Log<WotdDictionaryViewModel>.Instance);
        if (words.PastWords is { Count: > 0 } past)
            Sections =
            [
                new WordsPlayedSingularModel(WordsPlayedListType.CurrentWord, new(words.WordOfTheDay)),
                new DictionaryWordListModel(DictionaryWordListType.PassedWordHeader),
                .. past.Select(word => new DictionaryWordListModel(DictionaryWordListType.PassedWord, word)),
            ];
        NotifyPropertyChanged(nameof(Sections));
        NotifyPropertyChanged(nameof(ShowEmptyPastWordsList));
        DictionaryTaxonomy.TrackDictionaryScreenView(words.WordOfTheDay);
    }
}
