namespace Lexaloo.Events;

/// <summary>How long the word search took, and when the next one comes.</summary>
public sealed class WordSearchPuzzleCompleteViewModel : DialogViewModelBase, IBackButtonHandler
{
    private WordSearchBoardModel _board = null!;

    /// <summary>With all its words.</summary>
    [Set, RequireField]
    public WordSearchLettersViewModel Letters { get; set; } = null!;

    public string CategoryName => _board.CategoryName;

    /// <summary>That of the solved one, also when the next day's is there.</summary>
    public ThemeConfig? Theme { get; private set; }

    public IReadOnlyList<WordSearchEntry> FindableWords => WordSearchEntry.AllOf(_board);

    public string TimeSpent => PuzzleTime.Format(_board.TimeSpentOnPuzzle);

    /// <summary>0 once it is there.</summary>
    public long NextPuzzleTime => WordSearch.IsPuzzleReadyToPlay ? 0 : WordSearch.TimeToNextPuzzleSeconds;

    public bool IsWaiting => NextPuzzleTime > 0;

    public bool HasRewards => WordSearch.RewardProgress.Target > 0;

    public string Steps =>
        LocMain.Text("mode_progress", WordSearch.RewardProgress.Done, WordSearch.RewardProgress.Target);

    public float ProgressFill =>
        HasRewards ? (float)WordSearch.RewardProgress.Done / WordSearch.RewardProgress.Target : 0;

    private static WordSearchManager WordSearch => ModelRoot.WordSearchManager;

    /// <summary>To the next one, or to what else there is to play.</summary>
    public void OnContinuePressed()
    {
        WordSearchTaxonomy.TrackPuzzleCompleteClicked();
        if (WordSearch.Model.IsAllPuzzlesComplete)
        {
            Close();
            return;
        }
        if (WordSearch.IsPuzzleReadyToPlay)
        {
            GameEventBus.Instance.Dispatch(WordSearchNewPuzzleEvent.Instance);
            Close();
            return;
        }
        PuzzleEnds.GoOn(ModelRoot).DoNotAwait(Log<WordSearchPuzzleCompleteViewModel>.Instance);
    }

    public bool OnBackButton()
    {
        OnContinuePressed();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _board))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(() => NotifyPropertyChanged(nameof(IsWaiting)));
        Theme = ModelRoot.ThemedAssetService.GetThemeConfig(ThemedFeature.WordSearchColor);
        Letters.Initialize(this, [_board]);
        NotifyEverything();
        WordSearchTaxonomy.TrackPuzzleComplete(_board.Id, hasMore: !WordSearch.Model.IsAllPuzzlesComplete);
    }
}
