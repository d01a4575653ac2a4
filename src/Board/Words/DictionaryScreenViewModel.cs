using System.Collections;
using Brisko.Core.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>The dictionary. In games of other languages than English it only says whether a word counts.</summary>
public sealed partial class DictionaryScreenViewModel
    : DialogViewModelBase,
        IDeepLinkableDialog,
        IEventSubscriber<DictionaryWordSelectedEvent>,
        IEventSubscriber<NetStatusChangedEvent>,
        IEventSubscriber<GameboardUIStateChangedEvent>,
        IStep,
        IPointerEnter,
        IPointerExit
{
    /// <summary>So long the last word may stand there under the next one.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5);

    /// <summary>What a word means takes so many seconds to read.</summary>
    private const double ReadingTime = 20;

    /// <summary>A pointer that has rested for so many seconds was only left there.</summary>
    private const double LongestRest = 60;

    private const int FramesToSearch = 10;

    private const string NoPopupsReason = "WordLookedUp";

    private LocaleCode _locale = LocaleCode.EN;

    // What was asked for last. Answers for anything else come too late.
    private string? _wanted;

    /// <summary>The last on the board. It shows until the player looks up another.</summary>
    private string? _lastPlayed;

    private double _lastPlayedSince = double.NegativeInfinity;
    private bool _isBehind;
    private bool _isPointedAt;
    private bool _isSuppressingPopups;

    [Set, RequireField]
    public TextField SearchField { get; set; } = null!;

    public bool IsWotdPage { get; private set; }

    public bool ShowSearchWordClearButton => !string.IsNullOrWhiteSpace(SearchField.Text);

    /// <summary>The list of the game's words, or of the words of other days.</summary>
    public LocKey ListKey => LocMain.Key(IsWotdPage ? "dictionary_other_days" : "dictionary_words_of_game");

    /// <summary>Beside the board there is no bar for it.</summary>
    public bool ShouldShowWordsPlayedButton => HasList && IsEmbedded && !IsWotdPage;

    public bool ShouldShowListInBar => HasList && !ShouldShowWordsPlayedButton;

    /// <summary>Some boards lie ready with words that nobody has played.</summary>
    private bool HasList => IsWotdPage || Game is { Game.GameType: not (GameType.DailyChallenge or GameType.OneWord) };

    private bool IsEmbedded => Dialog?.IsEmbedded == true;

    private bool HasMeanings => _locale is LocaleCode.EN or LocaleCode.GB;

    private static GameSimulation? Game => ModelRoot.GameboardManager.GameSimulation;

    public void OnSearchWordChanged()
    {
        NotifyPropertyChanged(nameof(ShowSearchWordClearButton));
        SuppressPopups(IsEmbedded && ShowSearchWordClearButton);
    }

    public void OnSearchWordEndEdit()
    {
        if (this.IsAlive() && IsOn)
            StartRoutine(SearchOnceLeft());
    }

    /// <summary>The tap that has ended the writing may clear the field, or choose another word.</summary>
    private IEnumerator SearchOnceLeft()
    {
        for (var frames = 0; frames < FramesToSearch; frames++)
            yield return Wait.Frame;
        if (!IsSame(SearchField.Text, _wanted))
            SearchWord(SearchField.Text);
    }

    public void SearchWord(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return;
        UpdateView(text);
        DictionaryTaxonomy.TrackSearchedForWord(text);
    }

    public void ClearSearch()
    {
        SearchField.Text = "";
        SearchField.Select();
    }

    public void OnWotdButtonPressed()
    {
        if (IsWotdPage)
            ModelRoot.DialogManager.SpawnDialogWithData<WotdDictionaryViewModel>();
        else
            ModelRoot.DialogManager.SpawnDialogWithData<WordsPlayedDictionaryViewModel>();
    }

    public void PlayAudio()
    {
        ModelRoot.DictionaryManager.PlayWordAudio(Word).DoNotAwait(Log<DictionaryScreenViewModel>.Instance);
        DictionaryTaxonomy.TrackSpeakerPress(Word);
    }

    public void InitializeWithDeeplink(DeepLinkParameters parameters) => Initialize(parameters.LxWord, true);

    /// <summary>A word that he hasn't typed takes the place of one that he has.</summary>
    public void ShowOtherWord(string? word)
    {
        SearchField.Text = "";
        SearchWord(word);
    }

    public void OnEvent(DictionaryWordSelectedEvent eventData) => ShowOtherWord(eventData.Word);

    public void OnEvent(NetStatusChangedEvent eventData)
    {
        if (eventData.IsOnline && Page == DictionaryPage.Disconnected)
            UpdateView(_wanted);
    }

    /// <summary>Somebody has moved, or another board lies there. Only the player's own word ends what he looks up.</summary>
    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        // A board that leaves takes its game with it before the pane has gone.
        if (!IsEmbedded || IsWotdPage || Game is null)
            return;
        var isOwnMove = eventData.NextState == GameboardUIState.AnimatingMove;
        if (eventData.NextState == GameboardUIState.AnimatingOpponentMove)
            // It is shown once the word lies there.
            AskFor(Game?.LastTurnMoveHistory?.MainWordMade).DoNotAwait(Log<DictionaryScreenViewModel>.Instance);
        if (isOwnMove || eventData.NextState == GameboardUIState.EndOfGame)
            FollowBoard(isOwnMove);
        else if (eventData.NextState == GameboardUIState.Idle)
            _isBehind = true;
    }

    /// <summary>The opponent's word waits until the player has read about the one before, or goes on playing.</summary>
    void IStep.Step()
    {
        if (_isBehind && !IsBeingRead)
            FollowBoard(isOwnMove: false);
    }

    public void OnPointerEnter(PointerEvent e) => _isPointedAt = true;

    public void OnPointerExit(PointerEvent e) => _isPointedAt = false;

    /// <summary>Another board lies there, or comes behind something that covers both.</summary>
    private void TakeBoard()
    {
        if (!IsEmbedded || IsWotdPage || Game is null)
            return;
        if (!ModelRoot.DialogManager.IsPaneKept.Value)
            FollowBoard(isOwnMove: false);
        else if (ModelRoot.DictionaryUIManager.TryGetLastPlayedWord(out var word))
            AskFor(word).DoNotAwait(Log<DictionaryScreenViewModel>.Instance);
    }

    private bool IsBeingRead =>
        !string.IsNullOrEmpty(_lastPlayed)
        && (
            Clock.RealNow - _lastPlayedSince < ReadingTime
            || _isPointedAt && Clock.RealNow - Clock.LastInput < LongestRest
        );

    private void FollowBoard(bool isOwnMove)
    {
        _isBehind = false;
        NotifyList();
        ModelRoot.DictionaryUIManager.TryGetLastPlayedWord(out var word);
        if (IsSame(word, _lastPlayed))
            return;
        var isLookingUp = !isOwnMove && !IsSame(_wanted, _lastPlayed);
        (_lastPlayed, _lastPlayedSince) = (word, IsOn ? Clock.RealNow : double.NegativeInfinity);
        if (isOwnMove)
        {
            SearchField.Text = "";
            ShowOnceCounted(word).DoNotAwait(Log<DictionaryScreenViewModel>.Instance);
        }
        else if (!isLookingUp)
            UpdateView(word);
    }

    /// <summary>The answer to the move brings the word with its best score, unless it takes long.</summary>
    private async Task ShowOnceCounted(string? word)
    {
        _wanted = word;
        await TaskUtil.Delay(Patience);
        if (this.IsAlive() && word == _wanted && !IsSame(word, Word))
            UpdateView(word);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        string? word;
        switch (data)
        {
            case [DictionaryNavigationRouteParameters parameters]:
                (word, IsWotdPage) = (parameters.LxWord, parameters.ShowWotdPage);
                break;
            case [var text, bool isWotdPage]:
                (word, IsWotdPage) = (text as string, isWotdPage);
                break;
            default:
                return;
        }
        Events.Add<DictionaryWordSelectedEvent>(this);
        Events.Add<NetStatusChangedEvent>(this);
        Events.Add<GameboardUIStateChangedEvent>(this);
        Events.Add<PostHqxMovesEvent>(HearMove);
        Events.Add<TileDragChangedEvent>(() => _lastPlayedSince = double.NegativeInfinity);
        Events.Add(TakeBoard, ModelRoot.GameboardManager.ActiveGameId, ModelRoot.DialogManager.IsPaneKept);
        NotifyList();
        NotifyPropertyChanged(nameof(ShowSearchWordClearButton));
        UpdateView(word);
        _lastPlayed = _wanted;
        DictionaryTaxonomy.TrackDictionaryScreenView(word);
    }

    private void HearMove(PostHqxMovesEvent eventData)
    {
        if (eventData.Response.Move?.Words?.Any(word => IsSame(word, _wanted)) == true)
            LookUpAgain(_wanted!).DoNotAwait(Log<DictionaryScreenViewModel>.Instance);
    }

    /// <summary>The word that stands there may have a new best score.</summary>
    private async Task LookUpAgain(string word)
    {
        await AskFor(word);
        if (this.IsAlive() && word == _wanted)
            UpdateView(word);
    }

    protected override void OnDisabled()
    {
        _isPointedAt = false;
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        SuppressPopups(false);
        base.OnDestroyed();
    }

    /// <summary>What comes by itself beside the board waits until he has done.</summary>
    private void SuppressPopups(bool isSuppressing)
    {
        if (isSuppressing == _isSuppressingPopups)
            return;
        _isSuppressingPopups = isSuppressing;
        ModelRoot?.PopupManager.SuppressPopups(isSuppressing, NoPopupsReason);
    }

    private void NotifyList()
    {
        NotifyPropertyChanged(nameof(ListKey));
        NotifyPropertyChanged(nameof(ShouldShowWordsPlayedButton));
        NotifyPropertyChanged(nameof(ShouldShowListInBar));
    }

    private void UpdateView(string? newWord)
    {
        // Beside a board that is only on its way, the game may be known later.
        if (!IsWotdPage && Game is { } game)
            _locale = game.LocLanguage.LanguageCode;
        _wanted = newWord?.Trim();
        if (string.IsNullOrEmpty(_wanted))
            Show(DictionaryPage.Hint);
        else
            LookUp(_wanted).DoNotAwait(Log<DictionaryScreenViewModel>.Instance);
    }

    private async Task LookUp(string wanted)
    {
        var words = await LocDictionaryCache.Prefetch(
            _locale,
            LocDictionary.FullWordList,
            ModelRoot.Get<DictionaryFolder>()
        );
        // People write words with letters that no tile has.
        var word = words?.GetLocLanguage().Spell(wanted) ?? wanted.ToUpperInvariant();
        if (word.Length > MostLetters)
        {
            if (wanted == _wanted && this.IsAlive())
                Show(DictionaryPage.TooLong);
            return;
        }
        var answer = AskFor(word);
        if (await Task.WhenAny(answer, TaskUtil.Delay(Patience)) != answer && wanted == _wanted && this.IsAlive())
        {
            (Word, _entry, _rarities) = (word, null, null);
            Show(DictionaryPage.Searching);
        }
        var (entry, rarities) = await answer;
        if (wanted != _wanted || !this.IsAlive())
            return;
        (Word, _entry, _rarities) = (word, entry, rarities?.SelectedWords);
        Show(
            _entry is null ? DictionaryPage.Disconnected
            : _entry.FirstDefinition is not null ? DictionaryPage.Definition
            : Has(words, Word) ? DictionaryPage.NoDefinition
            : DictionaryPage.Invalid
        );
    }

    /// <summary>What was asked once is known.</summary>
    private async Task<(DictionaryDefinitionResponse? Entry, DictionaryDefinitionResponse? Rarities)> AskFor(
        string? word
    )
    {
        if (!HasMeanings)
            return (new(), null);
        var rarities = ModelRoot.DictionaryManager.GetWordRarities(word);
        return (await ModelRoot.DictionaryManager.GetWordDefinition(word), await rarities);
    }

    private static bool IsSame(string? word, string? other) =>
        string.Equals(word, other, StringComparison.OrdinalIgnoreCase);

    /// <summary>Letters that the language doesn't have make no word.</summary>
    private static bool Has(LocDictionary? words, string text)
    {
        if (words is null || text.Any(letter => words.GetLocLanguage().GetLetterByText(letter) is null))
            return false;
        var word = new LocWord(words.GetLocLanguage());
        word.InitFromText(text);
        return words.HasIndexedWord(word);
    }
}
