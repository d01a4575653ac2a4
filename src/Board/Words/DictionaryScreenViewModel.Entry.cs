namespace Lexaloo.Board;

/// <summary>What shows of the word. All of it belongs to the same one.</summary>
public sealed partial class DictionaryScreenViewModel
{
    /// <summary>Of each part of speech, before the player wants to see all.</summary>
    private const int FirstSenses = 3;

    /// <summary>As many as the largest board has squares in a row.</summary>
    private const int MostLetters = 15;

    private DictionaryDefinitionResponse? _entry;

    /// <summary>Empty for a rare word, whose order among the others nobody knows; none where even that isn't known.</summary>
    private IReadOnlyList<DictionaryDefinitionResponse>? _rarities;

    public DictionaryPage Page { get; private set; }

    public string Word { get; private set; } = "";

    /// <summary>What to say in place of an entry.</summary>
    public string Definition =>
        Page switch
        {
            DictionaryPage.Hint => LocMain.Text(HasMeanings ? "dictionary_hint" : "dictionary_hint_without_meanings"),
            DictionaryPage.Disconnected => LocMain.Text("dictionary_offline"),
            DictionaryPage.NoDefinition => LocMain.Text(
                HasMeanings ? "dictionary_no_definition_found" : "dictionary_valid_word",
                Word
            ),
            DictionaryPage.Invalid when LanguageOfGame is { Length: > 0 } language => LocMain.Text(
                "dictionary_not_valid_word_language",
                Word,
                language
            ),
            DictionaryPage.Invalid => LocMain.Text("dictionary_not_valid_word", Word),
            DictionaryPage.TooLong => LocMain.Text("dictionary_too_long", MostLetters),
            _ => "",
        };

    public bool ShowWord =>
        Page
            is DictionaryPage.Searching
                or DictionaryPage.Definition
                or DictionaryPage.NoDefinition
                or DictionaryPage.Invalid;

    public bool IsSearching => Page == DictionaryPage.Searching;

    public bool ShowDefinition => Page == DictionaryPage.Definition;

    public bool ShowMessage => Definition != "";

    public string Pronunciation =>
        _entry switch
        {
            { PronunciationIpa: { Length: > 0 } sound } => $"{OtherHead} [ {sound} ]".TrimStart(),
            _ => OtherHead,
        };

    public string Etymology => _entry?.Etymology ?? "";

    public bool ShowPronunciation => ShowDefinition && Pronunciation != "";

    public bool ShowEtymology => ShowDefinition && Etymology != "";

    public bool ShowPlayAudioButton => ShowDefinition && !string.IsNullOrEmpty(_entry?.AudioFile);

    public IReadOnlyList<DictionarySenseModel> Senses =>
        [
            .. (ShowDefinition ? _entry?.Definitions ?? [] : [])
                .Where(static part => part.Value is { Count: > 0 })
                .SelectMany(part =>
                    part.Value.Take(IsFullSizeDefinition ? int.MaxValue : FirstSenses)
                        .Select(static (sense, index) => new DictionarySenseModel(index + 1, sense))
                        .Prepend(new(null, DictionaryDefinitionResponse.HeadingOf(part.Key)))
                ),
        ];

    public bool IsFullSizeDefinition { get; private set; }

    /// <summary>There is more than shows at first.</summary>
    public bool ShowSizeButton =>
        ShowDefinition && _entry!.Definitions!.Any(static part => part.Value.Count > FirstSenses);

    public LocKey SizeKey => LocMain.Key(IsFullSizeDefinition ? "dictionary_less" : "dictionary_more");

    public float ArrowRotation => IsFullSizeDefinition ? 180 : 0;

    public bool ShowHighestPlay => ShowWord && TopScorer is not null;

    public UserModel? TopScorer { get; private set; }

    public string TopScorerText => LocMain.Text("dictionary_top_scorer", TopScorer?.NameAmongOthers, Word);

    public int TopScore => _entry?.Leaderboard?.TopScorer?.Score ?? 0;

    public IReadOnlyList<DictionaryRarityModel> Rarities =>
        [
            .. (_rarities ?? []).Select(word => new DictionaryRarityModel(
                word.Word!.ToUpperInvariant(),
                1 - word.Rarity / 100,
                string.Equals(word.Word, Word, StringComparison.OrdinalIgnoreCase)
            )),
        ];

    public bool ShowRarities => ShowWord && _rarities is not null;

    public bool ShowNeighbours => _rarities?.Count > 0;

    /// <summary>"a well-known word", or one that few know.</summary>
    public LocKey RarityKey => LocMain.Key($"dictionary_rarity_{Math.Clamp((int)(_entry?.Rarity ?? 0) / 25, 0, 3)}");

    public void ChangeDefinitionSize()
    {
        IsFullSizeDefinition = !IsFullSizeDefinition;
        NotifyPropertyChanged(nameof(Senses));
        NotifyPropertyChanged(nameof(SizeKey));
        NotifyPropertyChanged(nameof(ArrowRotation));
    }

    /// <summary>The entry, if it is called otherwise: "goose" for "GEESE".</summary>
    private string OtherHead =>
        string.Equals(_entry?.EntryRich, Word, StringComparison.OrdinalIgnoreCase) ? "" : _entry?.EntryRich ?? "";

    private string LanguageOfGame => IsWotdPage ? "" : LanguageOfWords.NameFor(Game?.Game as GameModel);

    private void Show(DictionaryPage page)
    {
        Page = page;
        IsFullSizeDefinition = false;
        // An entry is kept, and who is known may have another name by now.
        TopScorer =
            _entry?.Leaderboard?.TopScorer?.User is { } user
            && !user.Id.IsEmpty()
            && !ModelRoot.UserManager.IsApartFrom(user.Id)
                ? ModelRoot.UserManager.GetUser(user.Id) ?? ModelRoot.UserManager.MergeSingleUserResponse(user)
                : null;
        // Tiles change only where they are seen.
        NotifyPropertyChanged(nameof(ShowWord));
        NotifyPropertyChanged(nameof(IsSearching));
        NotifyPropertyChanged(nameof(Word));
        NotifyPropertyChanged(nameof(Definition));
        NotifyPropertyChanged(nameof(ShowMessage));
        NotifyPropertyChanged(nameof(ShowDefinition));
        NotifyPropertyChanged(nameof(Pronunciation));
        NotifyPropertyChanged(nameof(ShowPronunciation));
        NotifyPropertyChanged(nameof(Etymology));
        NotifyPropertyChanged(nameof(ShowEtymology));
        NotifyPropertyChanged(nameof(ShowPlayAudioButton));
        NotifyPropertyChanged(nameof(Senses));
        NotifyPropertyChanged(nameof(ShowSizeButton));
        NotifyPropertyChanged(nameof(SizeKey));
        NotifyPropertyChanged(nameof(ArrowRotation));
        NotifyPropertyChanged(nameof(TopScorer));
        NotifyPropertyChanged(nameof(TopScorerText));
        NotifyPropertyChanged(nameof(TopScore));
        NotifyPropertyChanged(nameof(ShowHighestPlay));
        NotifyPropertyChanged(nameof(Rarities));
        NotifyPropertyChanged(nameof(RarityKey));
        NotifyPropertyChanged(nameof(ShowRarities));
        NotifyPropertyChanged(nameof(ShowNeighbours));
    }
}
