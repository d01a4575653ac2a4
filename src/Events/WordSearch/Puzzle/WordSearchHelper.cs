using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>Finds words in letters, in eight directions.</summary>
public static class WordSearchHelper
{
    private static readonly Coord[] Directions =
    [
        new(-1, -1),
        new(0, -1),
        new(1, -1),
        new(-1, 0),
        new(1, 0),
        new(-1, 1),
        new(0, 1),
        new(1, 1),
    ];

    /// <summary>Each place where one of the words stands; one that is the same backwards is there twice.</summary>
    public static IReadOnlyList<HighlightedWordModel> FindAllWords(WordSearchBoardModel board) =>
        [
            .. from word in board.WordsToFind.Select(WithoutSpaces)
            from row in Enumerable.Range(0, board.Rows.Count)
            from col in Enumerable.Range(0, board.Rows[row].Length)
            from direction in Directions
            where StandsAt(board, word, new(col, row), direction)
            let end = new Coord(col + (word.Length - 1) * direction.X, row + (word.Length - 1) * direction.Y)
            select new HighlightedWordModel(word, new(col, row), end),
        ];

    /// <returns>Empty for what isn't a line of letters.</returns>
    public static string Read(WordSearchBoardModel board, Coord start, Coord end)
    {
        var cells = CellsBetween(start, end);
        return cells.All(board.Has) ? string.Concat(cells.Select(cell => board.Rows[cell.Y][cell.X])) : "";
    }

    public static IReadOnlyList<Coord> CellsBetween(Coord start, Coord end)
    {
        var (width, height) = (end.X - start.X, end.Y - start.Y);
        var steps = Math.Max(Math.Abs(width), Math.Abs(height));
        return
        [
            .. Enumerable
                .Range(0, steps + 1)
                .Select(i => new Coord(start.X + i * Math.Sign(width), start.Y + i * Math.Sign(height))),
        ];
    }

    // Letter by letter, as most places differ in the first one.
    private static bool StandsAt(WordSearchBoardModel board, string word, Coord start, Coord direction)
    {
        for (var i = 0; i < word.Length; i++)
        {
            var cell = new Coord(start.X + i * direction.X, start.Y + i * direction.Y);
            if (!board.Has(cell) || board.Rows[cell.Y][cell.X] != word[i])
                return false;
        }
        return true;
    }

    public static string WithoutSpaces(string word) =>
        string.Concat(word.Where(static letter => !char.IsWhiteSpace(letter)));
}
