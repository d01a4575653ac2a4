using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>A word of a crossword, with its clue and where it begins.</summary>
public sealed record CrosswordsWord(
    string Word,
    int StartRow,
    int StartCol,
    Orientation Orientation,
    string Clue,
    int QuestionNumber
)
{
    public bool ContainsCell(int row, int col) => GetListOfCoordinates().Contains(new Coord(col, row));

    public Coord GetLastCoordinate() => CoordinateAt(Word.Length - 1);

    public IReadOnlyList<Coord> GetListOfCoordinates() => [.. Enumerable.Range(0, Word.Length).Select(CoordinateAt)];

    private Coord CoordinateAt(int index) =>
        Orientation == Orientation.Across ? new(StartCol + index, StartRow) : new(StartCol, StartRow + index);
}
