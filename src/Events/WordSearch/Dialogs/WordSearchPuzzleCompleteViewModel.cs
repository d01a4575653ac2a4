using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>How long the word search took, and when the next one comes.</summary>
public sealed class WordSearchPuzzleCompleteViewModel : DialogViewModelBase, IBackButtonHandler
{
    /// <summary>With all its words.</summary>
    [Set, RequireField]
    public WordSearchLettersViewModel Letters { get; set; } = null!;

    public string CategoryName => WordSearch.BoardModel?.CategoryName ?? "";

    public IReadOnlyList<string> FindableWords => WordSearch.BoardModel?.WordsToFind ?? [];

    public string TimeSpent => PuzzleTime.Format(WordSearch.BoardModel?.TimeSpentOnPuzzle ?? 0);

    public long NextPuzzleTime => WordSearch.TimeToRolloverSeconds;

    public bool HasRewards => WordSearch.RewardProgress.Target > 0;

    public string Steps =>
        LocMain.Text("mode_progress", WordSearch.RewardProgress.Done, WordSearch.RewardProgress.Target);

    public float ProgressFill =>
        HasRewards ? (float)WordSearch.RewardProgress.Done / WordSearch.RewardProgress.Target : 0;

    private static WordSearchManager WordSearch => ModelRoot.WordSearchManager;

    /// <summary>Shows what else there is to play, if there is anything.</summary>
    public void OnContinuePressed()
    {
        WordSearchTaxonomy.TrackPuzzleCompleteDialog("click");
        if (WordSearch.Model.IsAllPuzzlesComplete)
        {
            Close();
            return;
        }
        GoOn().DoNotAwait(Log<WordSearchPuzzleCompleteViewModel>.Instance);
    }

    public bool OnBackButton()
    {
        OnContinuePressed();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Letters.Initialize(this, []);
        NotifyEverything();
        WordSearchTaxonomy.TrackPuzzleCompleteDialog("view");
    }

    private static async Task GoOn()
    {
        if (ModelRoot.Find<IAfterTurnUIManager>() is not { } offers || !await offers.ShowDialog(Leave))
            Leave();
    }

    private static void Leave() => ModelRoot.DialogManager.CloseAllEligibleDialogs(animateOut: true);
}
