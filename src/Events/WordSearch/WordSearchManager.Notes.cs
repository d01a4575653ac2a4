namespace Lexaloo.Events;

/// <content>What was found, used and spent on the word search follows the player.</content>
public sealed partial class WordSearchManager
{
    protected override void InitializeAfterHydrate() => _notes.Changed += OnNotesChanged;

    protected override void DeInitializeBeforeModelReset() => _notes.Changed -= OnNotesChanged;

    private void OnNotesChanged(object? sender, EventArgs? e) => TakeNotes();

    /// <summary>
    /// Adds what was done elsewhere, or before a log-out. The last word is left for the player: whoever finds it here says that
    /// the puzzle is solved.
    /// </summary>
    private void TakeNotes()
    {
        if (BoardModel is not { IsSolved: false } board)
            return;
        var left = board.WordsLeftToFind.ToDictionary(static word => word.Word);
        foreach (var found in _notes.Read<HighlightedWordModel>(board.Id))
            // Another version of the game may have hidden the same word elsewhere.
            if (left.Count > 1 && left.Remove(found.Word, out var here))
                board.WordsFound.Add(here);
        foreach (var hint in _notes.Read<WordSearchHint>(board.Id).Where(hint => left.ContainsKey(hint.Word)))
        {
            board.HintData.RemoveAll(known => known.Word == hint.Word);
            board.HintData.Add(hint);
        }
        if (_notes.Read<SpentTime>(board.Id) is [var time])
            board.TimeSpentOnPuzzle = Math.Max(board.TimeSpentOnPuzzle, time.Seconds);
        Save();
        GameEventBus.Instance.Dispatch(WordSearchChangedEvent.Instance);
        GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
    }
}
