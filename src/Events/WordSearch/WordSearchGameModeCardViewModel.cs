/*
 * Shows the day's word search as a card: how far the player is, when the next puzzle comes and how
 * solved ones add up to a prize. It adds no state of its own and reads WordSearchManager anew, so
 * WordSearchChangedEvent only has to notify everything. A click opens the screen, or a tooltip
 * when there is nothing to play.
 */
namespace Lexaloo.Events;

/// <summary>The word search of the day on the events tab.</summary>
public sealed class WordSearchGameModeCardViewModel
    : PuzzleModeCardViewModel,
        IEventSubscriber<WordSearchChangedEvent>,
        IEventSubscriber<WordSearchShowGameModeCellFtue>
{
    /// <summary>
    /// With 3 of 8 words found the text is built from 3 and 8; before the first find it names the
    /// category, and without a board it is empty.
    /// </summary>
    protected override string Progress =>
        WordSearch.BoardModel is not { } board ? ""
        : board.WordsFound.Count > 0 ? LocMain.Text("mode_progress", board.WordsFound.Count, board.WordsToFind.Count)
        : board.CategoryName;

    public override long NextPuzzleSeconds => WordSearch.TimeToNextPuzzleSeconds;

    public override bool IsDone => !WordSearch.IsPuzzleReadyToPlay;

    /// <summary>Whether solved puzzles lead to a prize.</summary>
    public bool HasRewards => WordSearch.RewardProgress.Target > 0;

    /// <summary>How many are solved of those that it takes.</summary>
    public string ProgressToReward => $"{WordSearch.RewardProgress.Done}/{WordSearch.RewardProgress.Target}";

    private static WordSearchManager WordSearch => ModelRoot.WordSearchManager;

    public override void OnCardClicked()
    {
        WordSearchTaxonomy.TrackGamesListCardClicked(ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName);
        if (IsDone)
            ShowCompletedTooltip();
        else
            ModelRoot
                .WordSearchUIManager.ShowWordSearchScreen()
                .DoNotAwait(Log<WordSearchGameModeCardViewModel>.Instance);
    }

    public void OnEvent(WordSearchChangedEvent eventData) => NotifyEverything();

    public void OnEvent(WordSearchShowGameModeCellFtue eventData)
    {
        // The panel is checked first, so a card out of sight doesn't use up the first sight.
        if (IsOnActivePanel && WordSearch.TakeFirstSightOfCard())
            ShowHint();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(this);
        Events.Add<WordSearchShowGameModeCellFtue>(this);
        if (!IsInitialized)
            WordSearchTaxonomy.TrackGamesListCardViewed();
    }
}
