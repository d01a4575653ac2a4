/*
 * Runs a puzzle from opening to end: it shows the word under the finger, saves finds, offers hints
 * and counts the time spent. The letters report strokes through ShowWord, Miss and Find. Find
 * saves the word and either sends a tick to its entry or, after the last word, starts the
 * celebration and what follows it. Board is the puzzle shown; when the manager has moved on to
 * another, the screen leaves, while WordSearchNewPuzzleEvent loads the next one in place. _begin
 * marks the running stretch of time, which has to be saved before a new one starts.
 */
using System.Numerics;
using Brisko.Core.Util;

namespace Lexaloo.Events;

/// <summary>The word search of the day, with its words, its clock and a hint that one can buy.</summary>
public sealed class WordSearchScreenViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IPlayedOffline,
        IEventSubscriber<WordSearchChangedEvent>,
        IEventSubscriber<WordSearchNewPuzzleEvent>
{
    // So long the found word can be read.
    private const float WordSeconds = 0.9f;
    private const float LargestWord = 1.2f;
    private const float TickSeconds = 0.45f;

    // So long the last word is celebrated.
    private const float Celebration = 1.5f;

    private WordSearchPraise _praise = new();
    /// <summary>
    /// The running show of the built word. ShowWord kills it, so that a new stroke isn't cleared by
    /// the end of an old one.
    /// </summary>
    private Tween? _show;

    /// <summary>None while the player looks at something else.</summary>
    private long? _begin;
    /// <summary>
    /// Set by the last find, and also when another puzzle takes the place of this one; in both
    /// cases the way out has begun.
    /// </summary>
    private bool _isSolved;
    private bool _isIntroduced;
    private IApplicationLifecycleConsumer? _lifecycle;
    private IReadOnlyObservable<DialogBase?>? _topDialog;

    /// <summary>The word under the finger; it shakes when it isn't one.</summary>
    [Set, RequireField]
    public SceneObject BuiltWord { get; set; } = null!;

    /// <summary>Flies from the found word to its entry.</summary>
    [Set, RequireField]
    public SceneObject TickTemplate { get; set; } = null!;

    /// <summary>Its children are the entries.</summary>
    [Set, RequireField]
    public SceneObject Words { get; set; } = null!;

    [Set, RequireField]
    public WordSearchLettersViewModel Letters { get; set; } = null!;

    [Set, RequireField]
    public PuzzlePraiseViewModel Praise { get; set; } = null!;

    public string CategoryName => Board?.CategoryName ?? "";

    public IReadOnlyList<WordSearchEntry> FindableWords => WordSearchEntry.AllOf(Board);

    public string CurrentBuiltWord { get; private set; } = "";

    public bool HasBuiltWord => CurrentBuiltWord != "";

    /// <summary>The word is one of the list.</summary>
    public bool IsHit { get; private set; }

    /// <summary>The word isn't one, or was found before.</summary>
    public bool IsMiss { get; private set; }

    public bool IsPuzzleComplete => Board?.IsSolved == true;

    /// <summary>
    /// The saved seconds plus the running stretch, which isn't in the board until SaveTime.
    /// </summary>
    public long TimeSpentSeconds => (Board?.TimeSpentOnPuzzle ?? 0) + SecondsSinceBegin;

    public string TimerText => PuzzleTime.Format(TimeSpentSeconds);

    public bool HasRewards => RewardProgress.Target > 0;

    public string Steps => LocMain.Text("mode_progress", RewardProgress.Done, RewardProgress.Target);

    /// <summary>
    /// Full when there is no target, which also avoids a division by 0.
    /// </summary>
    public float CurrentProgressAsFloat => HasRewards ? (float)RewardProgress.Done / RewardProgress.Target : 1;

    public static bool IsHintAvailable => WordSearch.IsHintPossible;

    public static int HintInventoryCount => WordSearch.HintRemainingInventory;

    public bool HintInventoryAvailable => HintInventoryCount > 0;

    public static int HintCost => WordSearch.HintCost;

    /// <summary>Not before it is known.</summary>
    public bool HasHintPrice => !HintInventoryAvailable && HintCost > 0;

    /// <summary>Explains the first hint, which is a gift.</summary>
    public TooltipData WordSearchHintFtueTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>Says why there is no hint.</summary>
    public TooltipData WordSearchHintNotAvailableTooltip { get; private set; } = TooltipData.Hide;

    private long SecondsSinceBegin => _begin is { } begin ? (long)Clock.Now - begin : 0;

    private static WordSearchManager WordSearch => ModelRoot.WordSearchManager;

    /// <summary>The one that was there when the screen opened.</summary>
    private WordSearchBoardModel? Board { get; set; }

    private static (int Done, int Target) RewardProgress => WordSearch.RewardProgress;

    /// <summary>The solved one stays until it was celebrated.</summary>
    public bool OnBackButton() => IsPuzzleComplete;

    public void OnBackPressed()
    {
        WordSearchTaxonomy.TrackButton("back");
        GoBack();
    }

    public void OnInfoButtonPressed()
    {
        WordSearchTaxonomy.TrackButton("info");
        ModelRoot.WordSearchUIManager.ShowWordSearchThreePanelFtueDialog();
    }

    public void OnHintButtonPressed()
    {
        if (IsHintAvailable)
        {
            Run(ModelRoot.WordSearchUIManager.AttemptShowHint());
            return;
        }
        // No hint is possible on a solved puzzle either, but that needs no explanation.
        if (IsPuzzleComplete)
            return;
        WordSearchTaxonomy.TrackWordSearchHintDisabled();
        WordSearchHintNotAvailableTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(WordSearchHintNotAvailableTooltip));
    }

    public void OnWordSearchHintFtueTooltipDismissed(SceneObject tooltip)
    {
        WordSearchTaxonomy.TrackWordHintFtue("click");
        SetHintTooltip(TooltipData.Hide);
    }

    public override void WillClose()
    {
        SaveTime();
        if (_isSolved)
            Run(ModelRoot.WordSearchUIManager.ShowUncelebrated());
        else
            ModelRoot.WordSearchUIManager.PointAtCard();
    }

    public void OnEvent(WordSearchChangedEvent eventData)
    {
        // The event also comes for changes within the same puzzle, such as a hint; only another Id
        // means that this one is over. After a solve, the celebration leads on by itself.
        if (Board?.Id == WordSearch.BoardModel?.Id || _isSolved)
            return;
        // The screen leaves once.
        _isSolved = true;
        Run(this.LeaveAtEndOfDay(ModelRoot.DialogManager));
    }

    public void OnEvent(WordSearchNewPuzzleEvent eventData)
    {
        // The screen stays open for the next puzzle, so what belonged to the last one starts anew.
        // With the old praise, its longest word would carry over.
        _isSolved = false;
        _praise = new();
        ShowPuzzle();
    }

    /// <summary>What the finger has drawn so far.</summary>
    internal void ShowWord(string word)
    {
        Praise.Dismiss();
        _show?.Kill();
        // A killed show leaves the word as it was, enlarged or off to the side, so both are put
        // back.
        BuiltWord.Place.LocalScale = Vector3.One;
        BuiltWord.Place.LocalPosition = BuiltWord.Place.LocalPosition with { X = 0 };
        (CurrentBuiltWord, IsHit, IsMiss) = (word, false, false);
        NotifyBuiltWord();
    }

    internal void Miss()
    {
        // A null word is never praised; the call only ends the run of hits.
        _praise.IsDue(null, 0, 0);
        ModelRoot.SoundSystem.OnAudioEvent("wordSearchIncorrectWord");
        IsMiss = true;
        NotifyBuiltWord();
        var place = BuiltWord.Place;
        _show = new Sequence()
            .Append(place.LocalMoveTo(Axis.X, 15, 0.1f))
            .Append(place.LocalMoveTo(Axis.X, -15, 0.1f))
            .Append(place.LocalMoveTo(Axis.X, 15, 0.1f))
            .Append(place.LocalMoveTo(Axis.X, 0, 0.1f))
            .Call(() => ShowWord(""))
            .On(this);
    }

    internal void Find(HighlightedWordModel found)
    {
        ModelRoot.SoundSystem.OnAudioEvent("wordSearchFoundWord");
        // Taken before SaveFoundWord, because praise depends on how many words were found earlier.
        var before = Board!.WordsFound.Count;
        WordSearch.SaveFoundWord(found);
        Letters.Jump(found);
        // The game may be killed before anybody closes the puzzle.
        Watch(isSeen: true);
        (CurrentBuiltWord, IsHit) = (found.Word, true);
        NotifyBuiltWord();
        if (IsPuzzleComplete)
        {
            // From here on WillClose goes on to the celebration, and a changed board no longer
            // makes the screen leave.
            _isSolved = true;
            NotifyPropertyChanged(nameof(Steps));
            NotifyPropertyChanged(nameof(CurrentProgressAsFloat));
            StartRoutine(CelebrateAndGoOn());
            return;
        }
        SendTick(found.Word);
        // Asking moves the run of hits and the longest word on, so it is done once for a find.
        if (_praise.IsDue(found.Word, before, FindableWords.Count))
            Praise.Praise();
        _show = new Sequence()
            .Append(BuiltWord.Place.ScaleTo(LargestWord, WordSeconds).Ease(Ease.OutQuad))
            .Call(() => ShowWord(""))
            .On(this);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(this);
        Events.Add<WordSearchNewPuzzleEvent>(this);
        // The number of hints follows the inventory, their price the packages, and either can
        // arrive while the screen is open.
        Events.Add<InventoryBalanceUpdatedEvent>(NotifyHint);
        Events.Add<PackagesUpdatedEvent>(NotifyHint);
        _lifecycle = ModelRoot.Plenk.Get<IApplicationLifecycleConsumer>();
        _lifecycle.Paused += HandlePause;
        _topDialog = ModelRoot.DialogManager.DialogStack.TopDialog;
        _topDialog.Changed += FollowDialogs;
        // Comes before ShowPuzzle, whose ShowWord already dismisses the praise.
        Praise.Initialize(this, []);
        ShowPuzzle();
        // Read before the introduction is shown, so a first visit stays without the tooltip.
        _isIntroduced = WordSearch.Model.HasSeenFtueInfoDialog;
        if (!_isIntroduced)
            ModelRoot.WordSearchUIManager.ShowWordSearchThreePanelFtueDialog();
    }

    /// <summary>
    /// Only now does the hint stand where it stays. Whoever is here for the first time has just read what it does.
    /// </summary>
    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (_isIntroduced)
            TryShowWordSearchHintFtue();
    }

    private void ShowPuzzle()
    {
        // Set before Watch, whose SaveTime compares it with the manager's board, and before the
        // letters and notifications that read it.
        Board = WordSearch.BoardModel;
        Watch(isSeen: true);
        Letters.Initialize(this, [Board]);
        ShowWord("");
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        // Takes back what InitializeInternal subscribed by hand, or the handlers could still be
        // called after the end. Both fields are null if it never ran.
        if (_lifecycle is not null)
            _lifecycle.Paused -= HandlePause;
        _topDialog?.Changed -= FollowDialogs;
        base.OnDestroyed();
    }

    private void NotifyHint()
    {
        NotifyPropertyChanged(nameof(HintInventoryCount));
        NotifyPropertyChanged(nameof(HintInventoryAvailable));
        NotifyPropertyChanged(nameof(HintCost));
        NotifyPropertyChanged(nameof(HasHintPrice));
    }

    private void NotifyBuiltWord()
    {
        NotifyPropertyChanged(nameof(CurrentBuiltWord));
        NotifyPropertyChanged(nameof(HasBuiltWord));
        NotifyPropertyChanged(nameof(IsHit));
        NotifyPropertyChanged(nameof(IsMiss));
    }

    private void SendTick(string word)
    {
        // Entries may be spelled with spaces while found words have none, so "ICE CREAM" has to
        // match "ICECREAM".
        var entry = Words
            .Children.Select(static child => child.Get<WordSearchFindableWordViewModel>())
            .FirstOrDefault(one => one is not null && WordSearchHelper.WithoutSpaces(one.Word) == word);
        if (entry is null)
            return;
        // Cloned beside the built word and not below it, so that the growing of that word doesn't
        // change the tick.
        var tick = TickTemplate.Clone(BuiltWord.Parent!);
        tick.Place.Position = BuiltWord.Place.Position;
        new Sequence()
            .Append(tick.Place.MoveTo(entry.Place.Position, TickSeconds).Ease(Ease.InOutQuad))
            .Call(() =>
            {
                tick.Destroy();
                entry.Jump();
            })
            .On(this);
    }

    private IEnumerator<object?> CelebrateAndGoOn()
    {
        // However late the answer, what lies below offers a hint, which helps nobody any more.
        Praise.Say(LocMain.Text("crosswords_solved"), float.PositiveInfinity);
        // The praise is given no end, so the wait alone decides when the game goes on.
        yield return Wait.Seconds(Celebration);
        Run(ModelRoot.DialogManager.GoOnHere(ModelRoot.WordSearchUIManager.ShowEndOfGameFlow));
    }

    private void TryShowWordSearchHintFtue()
    {
        // IsAlive comes first: taking the first sight uses it up, which a closed screen must not
        // do.
        if (!this.IsAlive() || !WordSearch.TakeFirstSightOfHint())
            return;
        WordSearchTaxonomy.TrackWordHintFtue("view");
        SetHintTooltip(TooltipData.Show());
    }

    private void SetHintTooltip(TooltipData tooltip)
    {
        WordSearchHintFtueTooltip = tooltip;
        NotifyPropertyChanged(nameof(WordSearchHintFtueTooltip));
    }

    /// <summary>The game may never come back.</summary>
    private void HandlePause(bool isPaused) => Watch(_topDialog!.Value == Dialog);

    /// <summary>
    /// Another dialog on top stops the clock, and its closing starts it again.
    /// </summary>
    private void FollowDialogs(object? sender, EventArgs? e) => Watch(_topDialog!.Value == Dialog);

    /// <summary>Only the time that the player looks at it counts.</summary>
    private void Watch(bool isSeen)
    {
        // Saves the old stretch before setting a new start. Begun at 100 and covered by a dialog
        // at 130, it adds 30 seconds; seen again at 150, it counts from there, and the 20 between
        // are left out. A solved puzzle gets no new start.
        SaveTime();
        _begin = isSeen && !IsPuzzleComplete ? (long)Clock.Now : null;
        NotifyPropertyChanged(nameof(TimeSpentSeconds));
    }

    private void SaveTime()
    {
        // Another day may have brought another one.
        if (Board == WordSearch.BoardModel)
            WordSearch.AddToPuzzleTimer(SecondsSinceBegin);
        // Cleared in either case: saved seconds aren't added twice, and those of a replaced puzzle
        // are dropped.
        _begin = null;
    }

    private static void Run(Task task) => task.DoNotAwait(Log<WordSearchScreenViewModel>.Instance);
}
