namespace Lexaloo.Events;

/// <content>Writes letters and takes them away.</content>
public sealed partial class CrosswordsUIManager
{
    public void PressKey(string key)
    {
        if (_crosswords.IsCurrentPuzzleComplete || _crosswords.BoardModel is null)
            return;
        if (key == CrosswordsConstants.BackspaceKey)
            Erase();
        else
            Write(key);
    }

    /// <summary>A letter that was bought stays, and the player goes on behind it.</summary>
    private void Write(string letter)
    {
        var isCorrecting = StateAtCursor != CellLetterState.Unfilled;
        if (StateAtCursor != CellLetterState.FilledByReveal)
        {
            _sounds.OnAudioEvent("crosswordsEnterTile");
            _crosswords.FillCell(Cursor.Cell.Y, Cursor.Cell.X, CellLetterState.FilledByUser, letter);
        }
        if (isCorrecting)
            Cursor.StepOn();
        else
            Cursor.Advance();
    }

    private void Erase()
    {
        if (StateAtCursor == CellLetterState.FilledByUser)
        {
            RemoveLetter();
            return;
        }
        var word = Cursor.Word;
        Cursor.StepBack();
        _sounds.OnAudioEvent("backspace");
        if (Cursor.Word == word && StateAtCursor == CellLetterState.FilledByUser)
            RemoveLetter();
    }

    private void RemoveLetter()
    {
        _sounds.OnAudioEvent("crosswordsDeleteTile");
        _crosswords.RemoveFilledCell(Cursor.Cell.Y, Cursor.Cell.X);
    }

    private CellLetterState StateAtCursor =>
        _crosswords.GetFilledCell(Cursor.Cell.Y, Cursor.Cell.X)?.State ?? CellLetterState.Unfilled;
}
