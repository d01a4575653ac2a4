using System.Globalization;
using Newtonsoft.Json;

namespace Lexaloo.Events;

/// <summary>The solution of a crossword, with its words in the order of their numbers.</summary>
public sealed class CrosswordsBoardModel
{
    public const char Block = '.';

    // Nobody could read more on a phone.
    private const int LargestSize = 15;

    private IReadOnlyList<CrosswordsWord>? _words;
    private IReadOnlyList<CrosswordsWord>? _across;
    private IReadOnlyList<CrosswordsWord>? _down;

    public int Width { get; set; }

    public int Height { get; set; }

    /// <summary>Line by line.</summary>
    public string Cells { get; set; } = "";

    public List<string> AcrossClues { get; set; } = [];

    public List<string> DownClues { get; set; } = [];

    public string Author { get; set; } = "";

    [JsonIgnore]
    public IReadOnlyList<CrosswordsWord> AcrossWords =>
        _across ??= [.. Words.Where(static one => one.Orientation == Orientation.Across)];

    [JsonIgnore]
    public IReadOnlyList<CrosswordsWord> DownWords =>
        _down ??= [.. Words.Where(static one => one.Orientation == Orientation.Down)];

    private IReadOnlyList<CrosswordsWord> Words => _words ??= FindWords();

    /// <returns>None for what isn't a whole crossword.</returns>
    public static CrosswordsBoardModel? From(ProtoPuzzleDataResponse? puzzle)
    {
        if (puzzle is not { Grid: { } grid, Clues: { } clues, Metadata: { } metadata })
            return null;
        _ = int.TryParse(grid.Width, CultureInfo.InvariantCulture, out var width);
        _ = int.TryParse(grid.Height, CultureInfo.InvariantCulture, out var height);
        if (width is < 1 or > LargestSize || height is < 1 or > LargestSize || width * height != grid.Cells.Length)
            return null;
        var board = new CrosswordsBoardModel
        {
            Width = width,
            Height = height,
            Cells = grid.Cells,
            AcrossClues = [.. clues.Across],
            DownClues = [.. clues.Down],
            Author = metadata.Author,
        };
        // A word without a clue can't be found, nor one of a single letter be read across.
        return
            board.AcrossWords.Count > 0
            && board.AcrossWords.Count == board.AcrossClues.Count
            && board.DownWords.Count == board.DownClues.Count
            ? board
            : null;
    }

    /// <returns>A block for what lies outside.</returns>
    public char LetterAt(int row, int col) =>
        row < 0 || col < 0 || row >= Height || col >= Width ? Block : Cells[row * Width + col];

    public CrosswordsWord? GetWordAt(int row, int col, Orientation orientation) =>
        Words.FirstOrDefault(word => word.Orientation == orientation && word.ContainsCell(row, col));

    private List<CrosswordsWord> FindWords()
    {
        var (words, number, across, down) = (new List<CrosswordsWord>(), 1, 0, 0);
        for (var cell = 0; cell < Cells.Length; cell++)
        {
            var (row, col) = (cell / Width, cell % Width);
            var toTheRight = Run(row, col, Orientation.Across);
            var downwards = Run(row, col, Orientation.Down);
            var isFirstAcross = LetterAt(row, col - 1) == Block && toTheRight.Length > 1;
            var isFirstDown = LetterAt(row - 1, col) == Block && downwards.Length > 0;
            if (isFirstAcross)
                words.Add(new(toTheRight, row, col, Orientation.Across, ClueOf(AcrossClues, across++), number));
            if (isFirstDown)
                words.Add(new(downwards, row, col, Orientation.Down, ClueOf(DownClues, down++), number));
            if (isFirstAcross || isFirstDown)
                number++;
        }
        return words;
    }

    private string Run(int row, int col, Orientation orientation)
    {
        var run = "";
        for (; LetterAt(row, col) is not Block and var letter; _ = orientation == Orientation.Across ? col++ : row++)
            run += letter;
        return run;
    }

    private static string ClueOf(List<string> clues, int index) => clues.ElementAtOrDefault(index) ?? "";
}
