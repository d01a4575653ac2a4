using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.WordWheel;

namespace Lexaloo.Events;

/// <summary>A word wheel, with the grid that its words fill.</summary>
public sealed class WordWheelScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<WordWheelChangedEvent>,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private const float WordSeconds = 0.8f;
    private const float Celebration = 1.5f;

    private static readonly string[] Praises =
    [
        "word_search_AmazingMomentAnimation",
        "word_search_GreatJobMomentAnimation",
        "word_search_KeepGoingAnimation",
    ];

    private int _number;
    private int _streak;
    private bool _isEnding;
    private WordWheelState? _state;

    [Set, RequireField]
    public WordWheelRackViewModel Rack { get; set; } = null!;

    /// <summary>It shakes when the word isn't one.</summary>
    [Set, RequireField]
    public SceneObject BuiltWord { get; set; } = null!;

    [Set, RequireField]
    public Grid Squares { get; set; } = null!;

    public string Position => LocMain.Text("mode_progress", _number, WordWheel.Puzzles.Count);

    public IReadOnlyList<WheelCell> Cells { get; private set; } = [];

    public string WordInProgress { get; private set; } = "";

    public bool HasWord => WordInProgress != "";

    public WheelMoveStatus MoveStatus { get; private set; }

    public int BonusWordCount => _state?.BonusWords.Count() ?? 0;

    public bool HasBonusWords => BonusWordCount > 0;

    /// <summary>Explains the first wheel of an event.</summary>
    public TooltipData Tutorial { get; private set; } = TooltipData.Hide;

    public string TutorialKey { get; private set; } = "";

    public static bool IsHintFree => WordWheel.IsHintFree;

    public static int HintCoinCost => ModelRoot.WordWheelManager.Settings.WordWheelHintCost;

    public bool CanPlay => _state is { IsComplete: false };

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    private WordWheelPuzzleData Puzzle => WordWheel.Puzzles.First(one => one.Number == _number);

    public void ShuffleRack() => Rack.ShuffleRack();

    public void OnHintButtonClicked()
    {
        if (CanPlay)
            Run(ModelRoot.WordWheelUIManager.PurchaseHintFlow(Puzzle));
    }

    public void ShowBonusWordInfoDialog() =>
        ModelRoot.DialogManager.SpawnDialogWithData<WordWheelBonusWordsViewModel>(
            string.Join(", ", _state?.BonusWords ?? [])
        );

    public void OnEvent(WordWheelChangedEvent eventData) => ShowPuzzle();

    /// <summary>The event may be over.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (WordWheel.ShouldShowEventCard || _isEnding)
            return;
        _isEnding = true;
        Run(LeaveAtEnd());
    }

    internal void ShowWord(string word)
    {
        (WordInProgress, MoveStatus) = (word, word == "" ? WheelMoveStatus.Short : _state!.Test(word));
        NotifyWord();
    }

    internal void Play(string word)
    {
        if (!CanPlay)
            return;
        var status = WordWheel.Play(Puzzle, word);
        if (status is not (WheelMoveStatus.OnBoard or WheelMoveStatus.Bonus))
        {
            _streak = 0;
            Shake();
            return;
        }
        ModelRoot.SoundSystem.OnAudioEvent("wordSearchFoundWord");
        if (_number == 1 && WordWheel.TakeFirstSight(WordWheelFlags.SeenFtue2))
            Explain("word_wheel_tutorial_rest");
        _streak++;
        if (status == WheelMoveStatus.Bonus)
            WordInProgress = LocMain.Text("word_wheel_bonus");
        else if (_streak % 3 == 0)
            WordInProgress = LocMain.Text(Praises[_streak / 3 % Praises.Length]);
        NotifyWord();
        StartRoutine(HideWord(WordInProgress));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _number))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<WordWheelChangedEvent>(this);
        Events.Add<ChallengesUpdatedEvent>(this);
        _isEnding = false;
        ShowPuzzle();
        Rack.Initialize(this, []);
        Rack.Show(_state!.Letters);
        if (_number == 1 && _state.Filled.Count == 0 && WordWheel.TakeFirstSight(WordWheelFlags.SeenFtue1))
            Explain("word_wheel_tutorial_line");
    }

    private void ShowPuzzle()
    {
        _state = WordWheel.StateOf(Puzzle);
        var (width, height) = (Puzzle.Board!.Width, Puzzle.Board.Height);
        Squares.Columns = width;
        Cells =
        [
            .. from y in Enumerable.Range(0, height)
            from x in Enumerable.Range(0, width)
            let cell = new Coord(x, y)
            select new WheelCell(
                !_state.Cells.TryGetValue(cell, out var letter) ? null
                : _state.Filled.Contains(cell) ? $"{letter}"
                : ""
            ),
        ];
        NotifyEverything();
        if (!_state.IsComplete || _isEnding)
            return;
        _isEnding = true;
        StartRoutine(CelebrateAndGoOn());
    }

    private void Explain(string key)
    {
        (TutorialKey, Tutorial) = (key, TooltipData.Show);
        NotifyPropertyChanged(nameof(TutorialKey));
        NotifyPropertyChanged(nameof(Tutorial));
    }

    private void NotifyWord()
    {
        NotifyPropertyChanged(nameof(WordInProgress));
        NotifyPropertyChanged(nameof(HasWord));
        NotifyPropertyChanged(nameof(MoveStatus));
    }

    private void Shake()
    {
        var place = BuiltWord.Place;
        ModelRoot.SoundSystem.OnAudioEvent("wordSearchIncorrectWord");
        new Sequence()
            .Append(place.LocalMoveTo(Axis.X, 12, 0.08f))
            .Append(place.LocalMoveTo(Axis.X, -12, 0.08f))
            .Append(place.LocalMoveTo(Axis.X, 0, 0.08f))
            .Call(() => ShowWord(""))
            .On(this);
    }

    private IEnumerator<object?> HideWord(string word)
    {
        yield return Wait.Seconds(WordSeconds);
        if (WordInProgress == word)
            ShowWord("");
    }

    private IEnumerator<object?> CelebrateAndGoOn()
    {
        yield return Wait.Seconds(Celebration);
        Close();
        Run(ModelRoot.WordWheelUIManager.ShowWordWheelDialog(isEndOfPuzzle: true));
    }

    private async Task LeaveAtEnd()
    {
        if (ModelRoot.DialogManager.SpawnDialogWithData<TimesUpBannerDialogViewModel>() is { } banner)
            await banner.WhenClosed;
        if (this.IsAlive())
            Close();
    }

    private static void Run(Task task) => task.DoNotAwait(Log<WordWheelScreenViewModel>.Instance);
}
