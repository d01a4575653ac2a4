using Lexaloo.Board;
using Lexaloo.Common.Enumerations;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.WordWheel;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>A word wheel, with the grid that its words fill.</summary>
public sealed partial class WordWheelScreenViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IPlayedOffline,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private const int MissesForHint = 3;
    private const float TutorialSeconds = 4;

    private int _event;
    private int _number;
    private int _streak;
    private int _misses;
    private bool _isEnding;
    private readonly Observable<bool> _inHintPurchaseFlow = new(false);
    private WordWheelState? _state;

    [Set, RequireField]
    public WordWheelRackViewModel Rack { get; set; } = null!;

    [Set, RequireField]
    public WordWheelHintViewModel HintButton { get; set; } = null!;

    /// <summary>Its children are the squares.</summary>
    [Set, RequireField]
    public Grid Squares { get; set; } = null!;

    public string Position =>
        IsBonusPuzzle
            ? LocMain.Text(
                "mode_progress",
                WordWheel.BonusPuzzleNumber(_number),
                WordWheel.Settings.NumBonusPuzzlesPerSet
            )
            : LocMain.Text("mode_progress", _number, WordWheel.GoalValue);

    public bool IsBonusPuzzle => _number > WordWheel.GoalValue;

    public string DifficultyLoc => $"word_wheel_difficulty_{Puzzle.Board!.Difficulty}";

    public IReadOnlyList<WheelCell> Cells { get; private set; } = [];

    public int BonusWordCount => _state?.BonusWords.Count() ?? 0;

    public bool HasBonusWords => BonusWordCount > 0;

    /// <summary>Explains the first wheel of an event.</summary>
    public TooltipData Tutorial { get; private set; } = TooltipData.Hide;

    public string TutorialKey { get; private set; } = "";

    public IReadOnlyDictionary<string, object?> TutorialReplacements =>
        new Dictionary<string, object?> { ["word"] = _state?.ShortestWord };

    public bool CanPlay => _state is { IsComplete: false } && !_inHintPurchaseFlow.Value;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    /// <summary>The machine has slept from one event into the next.</summary>
    private bool IsOfEarlierEvent => _event != WordWheel.Model.ChallengeId;

    private WordWheelPuzzleData Puzzle => WordWheel.Puzzles.First(one => one.Number == _number);

    /// <summary>A complete one leads on by itself.</summary>
    public bool OnBackButton() => IsWon;

    public void ShuffleRack() => Rack.ShuffleRack();

    public void ShowBonusWordInfoDialog()
    {
        WordWheelUITaxonomy.TrackBonusWordClick(Puzzle);
        ShowBonusWords(isFtue: false);
    }

    public void OnWalletClick() =>
        ModelRoot.StoreUIManager.ShowMiniStore(
            context: "",
            "out_of_coins",
            EconomyManager.StoreCoinProductId,
            shouldShowFullStoreButton: true
        );

    /// <summary>The event may be over.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (WordWheel.ShouldShowEventCard && !IsOfEarlierEvent || _isEnding)
            return;
        _isEnding = true;
        Run(this.LeaveAtEndOfDay(ModelRoot.DialogManager));
    }

    internal string LetterAt(Coord place) => _state?.Filled.Contains(place) == true ? $"{_state.Cells[place]}" : "";

    /// <summary>The meanings of other languages' words aren't known.</summary>
    internal void ShowMeaning(Coord place)
    {
        if (
            Puzzle.Locale.StringEnumOrDefault<LocaleCode>() is LocaleCode.EN or LocaleCode.GB
            && _state?.WordsAt(place).ToList() is [var first, .. var others]
        )
            Run(ModelRoot.DictionaryUIManager.ShowDictionaryPreviewDialog(first, others.FirstOrDefault()));
    }

    internal void StartPurchaseHintFlow()
    {
        if (CanPlay)
            Run(PurchaseHintFlow());
    }

    /// <summary>The player has touched the wheel.</summary>
    internal void BeginWord()
    {
        HintButton.StopPulsing();
        Praise.Dismiss();
        EndShow();
    }

    internal void Play(string word)
    {
        if (!CanPlay)
            return;
        var before = _state!;
        var status = WordWheel.Play(Puzzle, word);
        var isHit = status is WheelMoveStatus.OnBoard or WheelMoveStatus.Bonus;
        // A line that is too short for a word is no try.
        var isTry = status != WheelMoveStatus.Short;
        if (isTry)
            _misses = isHit ? 0 : _misses + 1;
        if (isTry && _misses >= MissesForHint)
            HintButton.StartPulsing();
        else if (!isHit || WordWheelHintViewModel.IsHintFree)
            HintButton.StartPulseCountdown();
        if (isHit && _number == 1 && WordWheel.TakeFirstSight(WordWheelFlags.SeenFtue2))
        {
            Explain("word_wheel_tutorial_rest");
            StartRoutine(EndTutorial());
        }
        else if (_number == 1 && !WordWheel.HasSeen(WordWheelFlags.SeenFtue2))
            ExplainLine();
        var isPraised = status == WheelMoveStatus.OnBoard && IsSpecial(before, word);
        _streak = status == WheelMoveStatus.OnBoard ? _streak + 1 : 0;
        Show(word, status, isPraised);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _number))
            return;
        base.InitializeInternal(parent, data);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(EventCarouselSection.CasualGameEvents);
        Events.Add<WordWheelChangedEvent>(ShowPuzzle);
        Events.Add<ChallengesUpdatedEvent>(this);
        _isEnding = false;
        _event = WordWheel.Model.ChallengeId;
        _state = WordWheel.StateOf(Puzzle);
        var (width, height) = (Puzzle.Board!.Width, Puzzle.Board.Height);
        Squares.Columns = width;
        Cells =
        [
            .. from y in Enumerable.Range(0, height)
            from x in Enumerable.Range(0, width)
            let place = new Coord(x, y)
            select new WheelCell(place, _state.Cells.ContainsKey(place)),
        ];
        NotifyEverything();
        Rack.Initialize(this, []);
        Rack.Show(_state.Letters);
        HintButton.Initialize(this, []);
        Praise.Initialize(this, []);
        WordWheelUITaxonomy.TrackLoaded(Puzzle, isNew: _state.Filled.Count == 0, IsBonusPuzzle);
    }

    /// <summary>Only now does the hint stand where it stays.</summary>
    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (_number != 1 || _state!.Filled.Count > 0 || !WordWheel.TakeFirstSight(WordWheelFlags.SeenFtue1))
            return;
        WordWheelUITaxonomy.TrackFtueView(Puzzle);
        ExplainLine();
    }

    /// <summary>The longest word so far, the third in a row, or another third of the grid.</summary>
    private bool IsSpecial(WordWheelState before, string word)
    {
        var found = before.WordsOnBoard.ToList();
        return found.TrueForAll(other => other.Length < word.Length)
            || _streak >= 2
            || found.Count % Math.Max(1, before.WordCount / 3) == 0;
    }

    private void ShowPuzzle()
    {
        if (IsOfEarlierEvent)
            return;
        var before = _state!;
        _state = WordWheel.StateOf(Puzzle);
        var squares = Squares.Object.Children.Select(static child => child.Get<WordWheelCellViewModel>()).ToList();
        var order = 0;
        foreach (var (index, cell) in Cells.Index())
            if (_state.Filled.Contains(cell.Place) && !before.Filled.Contains(cell.Place))
                squares
                    .ElementAtOrDefault(index)
                    ?.Fill($"{_state.Cells[cell.Place]}", order++, isHint: _inHintPurchaseFlow.Value);
            // More was found on another device, but not this.
            else if (!_state.Filled.Contains(cell.Place) && before.Filled.Contains(cell.Place))
                squares.ElementAtOrDefault(index)?.Clear();
        if (order > 0)
            ModelRoot.SoundSystem.OnAudioEvent($"meld{Math.Min(order, 7)}");
        NotifyPropertyChanged(nameof(BonusWordCount));
        NotifyPropertyChanged(nameof(HasBonusWords));
        if (!_state.IsComplete || _isEnding)
            return;
        _isEnding = true;
        StartRoutine(CelebrateAndGoOn(WordWheelCellViewModel.SecondsToFill(order)));
    }

    /// <summary>The next touch ends it, and it comes again until a word is found.</summary>
    private void ExplainLine()
    {
        Explain("word_wheel_tutorial_line");
        Rack.StartGuide(_state!.ShortestWord);
    }

    private void Explain(string key) => StartRoutine(ShowTutorial(key));

    private IEnumerator<object?> ShowTutorial(string key)
    {
        // The finger that has drawn a word has also closed what was explained before, and brings nothing back.
        yield return null;
        (TutorialKey, Tutorial) = (key, TooltipData.Show());
        NotifyPropertyChanged(nameof(TutorialKey));
        NotifyPropertyChanged(nameof(TutorialReplacements));
        NotifyPropertyChanged(nameof(Tutorial));
    }

    private IEnumerator<object?> EndTutorial()
    {
        yield return Wait.Seconds(TutorialSeconds);
        Tutorial = TooltipData.Hide;
        NotifyPropertyChanged(nameof(Tutorial));
    }

    private DialogController? ShowBonusWords(bool isFtue) =>
        ModelRoot.DialogManager.SpawnDialogWithData<WordWheelBonusWordsViewModel>(
            (IReadOnlyList<string>)[.. _state?.BonusWords ?? []],
            isFtue
        );

    private async Task PurchaseHintFlow()
    {
        WordWheelUITaxonomy.TrackHintButton(Puzzle);
        using var purchase = _inHintPurchaseFlow.Begin();
        await ModelRoot.WordWheelUIManager.PurchaseHintFlow(_number);
    }

    private static void Run(Task task) => task.DoNotAwait(Log<WordWheelScreenViewModel>.Instance);
}
