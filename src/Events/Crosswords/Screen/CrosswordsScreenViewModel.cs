using Brisko.Core.Util;

namespace Lexaloo.Events;

/// <summary>The crossword of the day, with its clue, its clock and the help that one can buy.</summary>
public sealed class CrosswordsScreenViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IPlayedOffline,
        IEventSubscriber<CrosswordsUpdateClueEvent>,
        IEventSubscriber<CrosswordsCellFilled>,
        IEventSubscriber<CrosswordsPuzzleExpired>,
        IEventSubscriber<CrosswordsPuzzleComplete>,
        IEventSubscriber<CrosswordsSeeWrongPowerupUsed>
{
    // The last letters have jumped for joy by then.
    private const float Celebration = 1.3f;

    // Whoever writes nothing for so long may want help.
    private const float SecondsUntilStuck = 20;

    /// <summary>The one that was there when the screen opened.</summary>
    private CrosswordsGameModel _game = new();

    private long _begin;

    /// <summary>None while it isn't solved.</summary>
    private long? _end;

    private int _letters;
    private IApplicationLifecycleConsumer? _lifecycle;

    [Set, RequireField]
    public Grid Squares { get; set; } = null!;

    public string Clue => Word?.Clue ?? "";

    /// <summary>As "1D.".</summary>
    public string QuestionNumber =>
        Word is { } word ? $"{word.QuestionNumber}{(word.Orientation == Orientation.Across ? "A" : "D")}." : "";

    public long Timer => (_end ?? (long)Clock.Now) - _begin;

    public string TimerText => PuzzleTime.Format(Timer);

    public string Date => _game.Day?.ToUserFriendlyString() ?? "";

    public string Author => _game.BoardModel?.Author ?? "";

    public IReadOnlyList<CrosswordsTileModel> Tiles { get; private set; } = [];

    /// <summary>Nothing can be written any more.</summary>
    public bool HasCompletedPuzzle => _end is not null;

    public SeeWrongPowerupState SeeWrongPowerupState =>
        Crosswords.Model.IsSeeWrongPowerupEnabled ? SeeWrongPowerupState.Enabled
        : Crosswords.Model.HasPurchasedSeeWrongPowerup ? SeeWrongPowerupState.Disabled
        : SeeWrongPowerupCost < 1 ? SeeWrongPowerupState.Free
        : SeeWrongPowerupState.NotPurchased;

    public bool IsSeeWrongPriced => SeeWrongPowerupState == SeeWrongPowerupState.NotPurchased;

    public bool IsSeeWrongOn => SeeWrongPowerupState == SeeWrongPowerupState.Enabled;

    public static bool IsRevealWordPriced => RevealWordPowerupCost > 0;

    public static bool IsRevealLettersPriced => RevealLettersPowerupCost > 0;

    public static int SeeWrongPowerupCost => Flow.GetPowerupCost(CrosswordsUIManager.SeeWrong);

    public static int RevealWordPowerupCost => Flow.GetPowerupCost(CrosswordsUIManager.RevealWord);

    public static int RevealLettersPowerupCost => Flow.GetPowerupCost(CrosswordsUIManager.RevealLetters);

    public TooltipData IncorrectTooltip { get; private set; } = TooltipData.Hide;

    public TooltipData RevealLettersPowerupTooltipFtue { get; private set; } = TooltipData.Hide;

    public TooltipData RevealWordPowerupTooltipFtue { get; private set; } = TooltipData.Hide;

    public static IReadOnlyDictionary<string, object?> RevealLettersCountLocReplacement =>
        new Dictionary<string, object?> { ["count"] = Crosswords.NumOfLettersToReveal };

    private static CrosswordsManager Crosswords => ModelRoot.CrosswordsManager;

    private static CrosswordsUIManager Flow => ModelRoot.CrosswordsUIManager;

    private static CrosswordsWord? Word => Flow.Cursor.Word;

    public void ShowNextWord()
    {
        Flow.Cursor.GoToNextWord();
        CrosswordsTaxonomy.TrackNextOrPreviousArrowButtonClick(isNext: true);
    }

    public void ShowPreviousWord()
    {
        Flow.Cursor.GoToPreviousWord();
        CrosswordsTaxonomy.TrackNextOrPreviousArrowButtonClick(isNext: false);
    }

    public void OnInfoButtonPressed()
    {
        CrosswordsTaxonomy.TrackInfoButtonClick();
        Run(Flow.ShowCrosswordsFtueDialogAsync(isFtueFlow: false));
    }

    public void OnSeeWrongPowerupIconPressed()
    {
        HideTooltip();
        if (!Crosswords.Model.HasPurchasedSeeWrongPowerup)
        {
            Run(Flow.PurchasePowerupAsync(CrosswordsUIManager.SeeWrong));
            return;
        }
        Crosswords.Change(static model => model.IsSeeWrongPowerupEnabled = !model.IsSeeWrongPowerupEnabled);
        GameEventBus.Instance.Dispatch(CrosswordsSeeWrongPowerupUsed.Instance);
    }

    public void OnRevealWordPowerupIconPressed()
    {
        if (Flow.Cursor.HasUnrevealedLetter)
            Run(Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealWord));
        else
            Flow.Cursor.GoToNextWord();
    }

    public void OnRevealLetterPowerupIconPressed() => Run(Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealLetters));

    public void OnCoinBalanceButtonClick() => Flow.ShowMiniStore();

    public void OnTooltipDismiss(SceneObject tooltip) => HideTooltip();

    private void HideTooltip()
    {
        IncorrectTooltip = RevealLettersPowerupTooltipFtue = RevealWordPowerupTooltipFtue = TooltipData.Hide;
        NotifyPropertyChanged(nameof(IncorrectTooltip));
        NotifyPropertyChanged(nameof(RevealLettersPowerupTooltipFtue));
        NotifyPropertyChanged(nameof(RevealWordPowerupTooltipFtue));
    }

    /// <summary>A solved one stays until it was celebrated.</summary>
    public bool OnBackButton() => HasCompletedPuzzle;

    public override void WillClose() => SaveTime();

    public void OnEvent(CrosswordsUpdateClueEvent eventData)
    {
        NotifyPropertyChanged(nameof(Clue));
        NotifyPropertyChanged(nameof(QuestionNumber));
    }

    public void OnEvent(CrosswordsCellFilled eventData)
    {
        if (HasCompletedPuzzle)
            return;
        // What was left from another day costs something again.
        NotifyPropertyChanged(nameof(IsRevealWordPriced));
        NotifyPropertyChanged(nameof(IsRevealLettersPriced));
        NotifyPropertyChanged(nameof(RevealWordPowerupCost));
        NotifyPropertyChanged(nameof(RevealLettersPowerupCost));
        // The game may be killed before anybody closes the crossword.
        SaveTime();
        HideTooltip();
        if (Object.IsActive)
            StartRoutine(OfferHelpWhenStuck());
        if (Tiles.Any(static tile => tile.IsEmpty))
            return;
        if (Tiles.All(static tile => tile.IsRight))
        {
            Complete();
        }
        else if (!Crosswords.Model.HasSeenSeeWrongPowerupTooltip && !Crosswords.Model.IsSeeWrongPowerupEnabled)
        {
            Crosswords.Change(static model => model.HasSeenSeeWrongPowerupTooltip = true);
            IncorrectTooltip = TooltipData.Show();
            NotifyPropertyChanged(nameof(IncorrectTooltip));
            CrosswordsTaxonomy.TrackIncorrectTooltip();
        }
    }

    public void OnEvent(CrosswordsSeeWrongPowerupUsed eventData)
    {
        NotifyPropertyChanged(nameof(IsSeeWrongPriced));
        NotifyPropertyChanged(nameof(IsSeeWrongOn));
    }

    public void OnEvent(CrosswordsPuzzleExpired eventData)
    {
        if (!HasCompletedPuzzle)
            Run(this.LeaveAtEndOfDay(ModelRoot.DialogManager));
    }

    public void OnEvent(CrosswordsPuzzleComplete eventData) => StartRoutine(CelebrateAndGoOn());

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (Crosswords.Model.CurrentGame is not { BoardModel: { } board } game)
        {
            Close();
            return;
        }
        Events.Add<CrosswordsUpdateClueEvent>(this);
        Events.Add<CrosswordsCellFilled>(this);
        Events.Add<CrosswordsPuzzleExpired>(this);
        Events.Add<CrosswordsPuzzleComplete>(this);
        Events.Add<CrosswordsSeeWrongPowerupUsed>(this);
        _lifecycle = ModelRoot.Plenk.Get<IApplicationLifecycleConsumer>();
        _lifecycle.Paused += HandlePause;
        _game = game;
        Squares.Fit(board);
        Tiles = CrosswordsTileModel.AllOf(Crosswords, game);
        _begin = (long)Clock.Now - Crosswords.Model.TimeSpent;
        Flow.Cursor.Begin();
        NotifyEverything();
        StartRoutine(OfferHelpWhenStuck());
        CrosswordsTaxonomy.TrackEnterGameboard();
        // The crossword was solved, but the game ended before anybody heard of it.
        if (Tiles.All(static tile => tile.IsRight) && !Crosswords.IsCurrentPuzzleComplete)
            Complete();
    }

    protected override void OnDestroyed()
    {
        if (_lifecycle is not null)
            _lifecycle.Paused -= HandlePause;
        base.OnDestroyed();
    }

    /// <summary>How to play has told of it at the start.</summary>
    private IEnumerator<object?> OfferHelpWhenStuck()
    {
        var letters = ++_letters;
        yield return Wait.Seconds(SecondsUntilStuck);
        if (letters == _letters && ModelRoot.DialogManager.DialogStack.FirstDialog()?.ViewModel == this)
            IntroduceHelp();
    }

    /// <summary>One kind at a time.</summary>
    private void IntroduceHelp()
    {
        if (!Crosswords.Model.HasSeenRevealLettersPowerupTooltipFtue)
        {
            Crosswords.Change(static model => model.HasSeenRevealLettersPowerupTooltipFtue = true);
            RevealLettersPowerupTooltipFtue = TooltipData.Show();
            NotifyPropertyChanged(nameof(RevealLettersPowerupTooltipFtue));
        }
        else if (
            !Crosswords.Model.HasSeenRevealWordPowerupTooltipFtue
            && RevealLettersPowerupTooltipFtue.TooltipAction != TooltipAction.Show
        )
        {
            Crosswords.Change(static model => model.HasSeenRevealWordPowerupTooltipFtue = true);
            RevealWordPowerupTooltipFtue = TooltipData.Show();
            NotifyPropertyChanged(nameof(RevealWordPowerupTooltipFtue));
        }
    }

    /// <summary>The game may never come back.</summary>
    private void HandlePause(bool isPaused)
    {
        if (isPaused)
            SaveTime();
    }

    private void SaveTime()
    {
        // Another day may have brought another one.
        if (!HasCompletedPuzzle && Crosswords.Model.CurrentGame == _game)
            Crosswords.SaveTime(Timer);
    }

    private void Complete()
    {
        _end = (long)Clock.Now;
        NotifyPropertyChanged(nameof(HasCompletedPuzzle));
        Run(Flow.StartCompletionFlowAsync(Timer));
    }

    private IEnumerator<object?> CelebrateAndGoOn()
    {
        ModelRoot.SoundSystem.OnAudioEvent("crosswordsPuzzleComplete");
        yield return Wait.Seconds(Celebration);
        Run(ModelRoot.DialogManager.GoOnHere(() => Flow.ShowResult(_game)));
    }

    private static void Run(Task task) => task.DoNotAwait(Log<CrosswordsScreenViewModel>.Instance);
}
