using Brisko.Core.Util;
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>The word search of the day, with its words, its clock and a hint that one can buy.</summary>
public sealed class WordSearchScreenViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<WordSearchChangedEvent>
{
    // So long the found word can be read.
    private const float WordSeconds = 1;

    // So long the last word is celebrated.
    private const float Celebration = 1.5f;

    private readonly WordSearchPraise _praise = new();
    private long _begin;
    private string? _puzzle;
    private bool _isSolved;
    private IApplicationLifecycleConsumer? _lifecycle;

    /// <summary>The word under the finger; it shakes when it isn't one.</summary>
    [Set, RequireField]
    public SceneObject BuiltWord { get; set; } = null!;

    [Set, RequireField]
    public WordSearchLettersViewModel Letters { get; set; } = null!;

    [Set, RequireField]
    public PuzzlePraiseViewModel Praise { get; set; } = null!;

    public string CategoryName => Board?.CategoryName ?? "";

    public IReadOnlyList<string> FindableWords => Board?.WordsToFind ?? [];

    public string CurrentBuiltWord { get; private set; } = "";

    public bool HasBuiltWord => CurrentBuiltWord != "";

    /// <summary>The word is one of the list.</summary>
    public bool IsHit { get; private set; }

    public bool IsPuzzleComplete => Board?.IsSolved == true;

    public long TimeSpentSeconds => (Board?.TimeSpentOnPuzzle ?? 0) + Math.Max(0, TimeUtils.ServerUnix() - _begin);

    public string TimerText => PuzzleTime.Format(TimeSpentSeconds);

    public bool HasRewards => RewardProgress.Target > 0;

    public string Steps => LocMain.Text("mode_progress", RewardProgress.Done, RewardProgress.Target);

    public float CurrentProgressAsFloat => HasRewards ? (float)RewardProgress.Done / RewardProgress.Target : 1;

    public static bool IsHintAvailable => WordSearch.IsHintPossible;

    public static int HintInventoryCount => WordSearch.HintRemainingInventory;

    public bool HintInventoryAvailable => HintInventoryCount > 0;

    public static int HintCost => WordSearchUIManager.HintCost;

    /// <summary>Explains the first hint, which is a gift.</summary>
    public TooltipData WordSearchHintFtueTooltip { get; private set; } = TooltipData.Hide;

    private static WordSearchManager WordSearch => ModelRoot.WordSearchManager;

    private static WordSearchBoardModel? Board => WordSearch.BoardModel;

    private static (int Done, int Target) RewardProgress => WordSearch.RewardProgress;

    /// <summary>The solved one stays until it was celebrated.</summary>
    public bool OnBackButton() => IsPuzzleComplete;

    public void OnInfoButtonPressed()
    {
        WordSearchTaxonomy.TrackButton("info");
        ModelRoot.WordSearchUIManager.ShowWordSearchThreePanelFtueDialog();
    }

    public void OnHintButtonPressed()
    {
        if (IsHintAvailable)
            Run(ModelRoot.WordSearchUIManager.AttemptShowHint());
        else
            WordSearchTaxonomy.TrackWordSearchHintDisabled();
    }

    public void OnWordSearchHintFtueTooltipDismissed(SceneObject tooltip)
    {
        WordSearchTaxonomy.TrackWordHintFtue("click");
        SetHintTooltip(TooltipData.Hide);
    }

    public override void WillClose()
    {
        SaveTime();
        if (!_isSolved)
            ModelRoot.WordSearchUIManager.PointAtCard();
    }

    public void OnEvent(WordSearchChangedEvent eventData)
    {
        if (Board?.Id == _puzzle)
            NotifyEverything();
        else if (!_isSolved)
            Run(LeaveAtEnd());
    }

    /// <summary>What the finger has drawn so far.</summary>
    internal void ShowWord(string word)
    {
        Praise.Dismiss();
        (CurrentBuiltWord, IsHit) = (word, false);
        NotifyBuiltWord();
    }

    internal void Miss()
    {
        _praise.IsDue(null, 0, 0);
        ModelRoot.SoundSystem.OnAudioEvent("wordSearchIncorrectWord");
        var place = BuiltWord.Place;
        new Sequence()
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
        var before = Board!.WordsFound.Count;
        WordSearch.SaveFoundWord(found);
        Letters.Jump(found);
        if (IsPuzzleComplete)
        {
            _isSolved = true;
            SaveTime();
            StartRoutine(CelebrateAndGoOn());
            return;
        }
        (CurrentBuiltWord, IsHit) = (found.Word, true);
        NotifyBuiltWord();
        if (_praise.IsDue(found.Word, before, FindableWords.Count))
            Praise.Praise();
        StartRoutine(HideWord(CurrentBuiltWord));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(this);
        _lifecycle = ModelRoot.Plenk.Get<IApplicationLifecycleConsumer>();
        _lifecycle.Paused += HandlePause;
        _begin = TimeUtils.ServerUnix();
        _puzzle = Board?.Id;
        Letters.Initialize(this, []);
        Praise.Initialize(this, []);
        NotifyEverything();
        if (WordSearch.Model.HasSeenFtueInfoDialog)
            TryShowWordSearchHintFtue();
        else
            ModelRoot.WordSearchUIManager.ShowWordSearchThreePanelFtueDialog(TryShowWordSearchHintFtue);
    }

    protected override void OnDestroyed()
    {
        if (_lifecycle is not null)
            _lifecycle.Paused -= HandlePause;
        base.OnDestroyed();
    }

    private void NotifyBuiltWord()
    {
        NotifyPropertyChanged(nameof(CurrentBuiltWord));
        NotifyPropertyChanged(nameof(HasBuiltWord));
        NotifyPropertyChanged(nameof(IsHit));
    }

    private IEnumerator<object?> HideWord(string word)
    {
        yield return Wait.Seconds(WordSeconds);
        if (CurrentBuiltWord == word && IsHit)
            ShowWord("");
    }

    private IEnumerator<object?> CelebrateAndGoOn()
    {
        Praise.Say(LocMain.Text("crosswords_solved"), Celebration);
        yield return Wait.Seconds(Celebration);
        Run(ModelRoot.WordSearchUIManager.ShowEndOfGameFlow());
    }

    private void TryShowWordSearchHintFtue()
    {
        if (!this.IsAlive() || !WordSearch.TakeFirstSightOfHint())
            return;
        WordSearchTaxonomy.TrackWordHintFtue("view");
        SetHintTooltip(TooltipData.Show);
    }

    private void SetHintTooltip(TooltipData tooltip)
    {
        WordSearchHintFtueTooltip = tooltip;
        NotifyPropertyChanged(nameof(WordSearchHintFtueTooltip));
    }

    /// <summary>Another day has begun, and another puzzle.</summary>
    private async Task LeaveAtEnd()
    {
        // Once.
        _isSolved = true;
        if (ModelRoot.DialogManager.SpawnDialogWithData<TimesUpBannerDialogViewModel>() is { } banner)
            await banner.WhenClosed;
        if (this.IsAlive())
            Close();
    }

    /// <summary>Only the time that the player looks at it counts.</summary>
    private void HandlePause(bool isPaused)
    {
        if (isPaused)
            SaveTime();
        else
            _begin = TimeUtils.ServerUnix();
    }

    private void SaveTime()
    {
        var now = TimeUtils.ServerUnix();
        WordSearch.AddToPuzzleTimer(now - _begin);
        _begin = now;
    }

    private static void Run(Task task) => task.DoNotAwait(Log<WordSearchScreenViewModel>.Instance);
}
