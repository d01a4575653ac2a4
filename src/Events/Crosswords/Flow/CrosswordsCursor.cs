using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>The square of a crossword in which the player writes, and the direction in which he does.</summary>
public sealed class CrosswordsCursor(CrosswordsManager crosswords)
{
    /// <summary>Without a crossword, the first square.</summary>
    public Coord Cell { get; private set; }

    public Orientation Orientation { get; private set; }

    public CrosswordsWord? Word => crosswords.GetWordAt(Cell.Y, Cell.X, Orientation);

    public bool HasUnrevealedLetter =>
        Word?.GetListOfCoordinates().Any(cell => StateAt(cell) != CellLetterState.FilledByReveal) == true;

    /// <summary>The word, or the next one in which a letter is missing or wrong. What is right already needs no help.</summary>
    public CrosswordsWord? WordToReveal =>
        Word is { } word
            ? After(word, isBackwards: false)
                .Prepend(word)
                .FirstOrDefault(one => !one.GetListOfCoordinates().All(crosswords.IsRight), word)
            : null;

    private CrosswordsBoardModel Board => crosswords.BoardModel!;

    private IEnumerable<CrosswordsWord> Words => [.. Board.AcrossWords, .. Board.DownWords];

    /// <summary>To the first word.</summary>
    public void Begin() => Select(Board.AcrossWords[0]);

    /// <summary>A touch of the chosen square turns the direction.</summary>
    public void Touch(Coord cell)
    {
        if (Board.LetterAt(cell.Y, cell.X) == CrosswordsBoardModel.Block)
            return;
        var wanted = cell == Cell ? Other(Orientation) : Orientation;
        // A square may stand in one word only.
        Orientation = crosswords.GetWordAt(cell.Y, cell.X, wanted) is null ? Other(wanted) : wanted;
        Move(cell);
    }

    /// <summary>To the next square of the word that is still empty, or of the next word.</summary>
    public void Advance()
    {
        if (Word is not { } word)
            return;
        var rest = word.GetListOfCoordinates().SkipWhile(cell => cell != Cell);
        if (FindEmpty(rest) is { } next)
            Move(next);
        else if (Words.Any(HasEmpty))
            GoToNextWord();
    }

    /// <summary>To the next square of the word, also a full one: whoever writes over a letter means the whole word.</summary>
    public void StepOn()
    {
        if (Word is { } word && Cell != word.GetLastCoordinate())
            Move(word.GetListOfCoordinates().SkipWhile(cell => cell != Cell).ElementAt(1));
        else
            Advance();
    }

    /// <summary>To the one before in the word, or to the end of the word before.</summary>
    public void StepBack()
    {
        if (Word is not { } word)
            return;
        var cells = word.GetListOfCoordinates().ToList();
        var index = cells.IndexOf(Cell);
        if (index > 0)
        {
            Move(cells[index - 1]);
            return;
        }
        var before = After(word, isBackwards: true).First();
        Orientation = before.Orientation;
        Move(before.GetLastCoordinate());
    }

    public void GoToNextWord() => GoToWord(isBackwards: false);

    public void GoToPreviousWord() => GoToWord(isBackwards: true);

    /// <summary>First of all to one where something is missing.</summary>
    private void GoToWord(bool isBackwards)
    {
        if (Word is not { } word)
            return;
        var others = After(word, isBackwards);
        Select(others.Find(HasEmpty) ?? others[0]);
    }

    /// <summary>All words, those across before those down, from the one behind this to this one.</summary>
    private List<CrosswordsWord> After(CrosswordsWord word, bool isBackwards)
    {
        var all = isBackwards ? Words.Reverse().ToList() : [.. Words];
        var index = all.IndexOf(word);
        return [.. all[(index + 1)..], .. all[..(index + 1)]];
    }

    private void Select(CrosswordsWord word)
    {
        Orientation = word.Orientation;
        Move(FindEmpty(word.GetListOfCoordinates()) ?? word.GetListOfCoordinates()[0]);
    }

    private void Move(Coord cell)
    {
        Cell = cell;
        GameEventBus.Instance.Dispatch(CrosswordsUpdateClueEvent.Instance);
    }

    private bool HasEmpty(CrosswordsWord word) => FindEmpty(word.GetListOfCoordinates()) is not null;

    private Coord? FindEmpty(IEnumerable<Coord> cells) =>
        cells
            .Where(cell => StateAt(cell) == CellLetterState.Unfilled)
            .Select(static cell => (Coord?)cell)
            .FirstOrDefault();

    private CellLetterState StateAt(Coord cell) =>
        crosswords.GetFilledCell(cell.Y, cell.X)?.State ?? CellLetterState.Unfilled;

    private static Orientation Other(Orientation one) =>
        one == Orientation.Across ? Orientation.Down : Orientation.Across;
}
