namespace Lexaloo.Events;

/// <content>What was written, bought and spent on the crossword follows the player.</content>
public sealed partial class CrosswordsManager
{
    /// <summary>How much of this help was paid for and came too late for its crossword.</summary>
    public int CountHelpLeft(string powerup) => _notes.CountHelpLeft(powerup);

    /// <returns>Whether there was some.</returns>
    public bool TakeHelpLeft(string powerup) => _notes.TakeHelpLeft(powerup);

    public void LeaveHelp(string powerup) => _notes.LeaveHelp(powerup);

    /// <summary>Wrong letters show from now on, for which the player has paid.</summary>
    public void SeeWrong(CrosswordHelp help)
    {
        Change(static model => model.HasPurchasedSeeWrongPowerup = model.IsSeeWrongPowerupEnabled = true);
        _notes.Write(help.PuzzleId, help.Powerup, help);
        GameEventBus.Instance.Dispatch(CrosswordsSeeWrongPowerupUsed.Instance);
    }

    protected override void DeInitializeBeforeModelReset() => _notes.Changed -= OnNotesChanged;

    private void Note<T>(object about, T note)
        where T : class
    {
        if (Model.CurrentGame is { } game)
            _notes.Write(game.PuzzleId, about, note);
    }

    private void OnNotesChanged(object? sender, EventArgs? e) => TakeNotes();

    /// <summary>Takes over what was done elsewhere, or before a log-out. Nothing takes the place of a letter that was bought.</summary>
    private void TakeNotes()
    {
        if (Model.CurrentGame is not { PuzzleId: not "" and var puzzle })
            return;
        foreach (var cell in _notes.Read<FilledCell>(puzzle))
            if (
                GetFilledCell(cell.Identifier.Y, cell.Identifier.X) is var here
                && here != cell
                && here?.State != CellLetterState.FilledByReveal
            )
                FillCell(cell.Identifier.Y, cell.Identifier.X, cell.State, cell.Letter);
        foreach (var cell in Model.FilledCells.ToList())
            if (_notes.IsErased<FilledCell>(puzzle, cell.Identifier))
                RemoveFilledCell(cell.Identifier.Y, cell.Identifier.X);
        if (!Model.HasPurchasedSeeWrongPowerup && _notes.Read<CrosswordHelp>(puzzle) is [var help, ..])
            SeeWrong(help);
        if (_notes.Read<SpentTime>(puzzle) is [var time] && time.Seconds > Model.TimeSpent)
            SaveTime(time.Seconds);
    }
}
