namespace Lexaloo.ContentTool;

/// <summary>Words that cross each other and touch nowhere else.</summary>
internal sealed class WheelGrid
{
    private const int Widest = 8;
    private const int Highest = 7;

    private readonly Dictionary<(int X, int Y), char> _letters = [];
    private readonly List<WheelWord> _words = [];

    public WheelGrid(string first) => Add(new(first, 0, 0, IsAcross: true));

    public int Count => _words.Count;

    /// <summary>Lays the word where it crosses most others.</summary>
    /// <returns>False when it fits nowhere.</returns>
    public bool TryAdd(string word)
    {
        var places =
            from cell in _letters
            from i in Enumerable.Range(0, word.Length)
            where word[i] == cell.Value
            from isAcross in new[] { false, true }
            let place = new WheelWord(word, cell.Key.X - (isAcross ? i : 0), cell.Key.Y - (isAcross ? 0 : i), isAcross)
            where Fits(place)
            select place;
        if (places.MaxBy(place => place.Letters.Count(one => _letters.ContainsKey((one.X, one.Y)))) is not { } best)
            return false;
        Add(best);
        return true;
    }

    /// <summary>With the first square in the upper left corner.</summary>
    public WordWheel ToWheel()
    {
        var (left, top, width, height) = Measure(_letters.Keys);
        var words = _words.Select(word => word with { X = word.X - left, Y = word.Y - top }).ToList();
        return new(width, height, [words[0], .. words.Skip(1).OrderByDescending(static word => word.Word.Length)]);
    }

    private static (int Left, int Top, int Width, int Height) Measure(IReadOnlyCollection<(int X, int Y)> cells)
    {
        var (left, top) = (cells.Min(static cell => cell.X), cells.Min(static cell => cell.Y));
        return (left, top, cells.Max(static cell => cell.X) - left + 1, cells.Max(static cell => cell.Y) - top + 1);
    }

    private bool Fits(WheelWord place)
    {
        var (dx, dy) = place.IsAcross ? (1, 0) : (0, 1);
        if (Has(place.X - dx, place.Y - dy) || Has(place.X + dx * place.Word.Length, place.Y + dy * place.Word.Length))
            return false;
        foreach (var (x, y, letter) in place.Letters)
        {
            if (
                _letters.TryGetValue((x, y), out var there)
                    ? there != letter
                    : Has(x + dy, y + dx) || Has(x - dy, y - dx)
            )
                return false;
        }
        // A word that lies wholly on another one was found with it.
        if (place.Letters.All(one => Has(one.X, one.Y)))
            return false;
        var (_, _, width, height) = Measure([.. _letters.Keys, .. place.Letters.Select(static one => (one.X, one.Y))]);
        return width <= Widest && height <= Highest;
    }

    private bool Has(int x, int y) => _letters.ContainsKey((x, y));

    private void Add(WheelWord word)
    {
        _words.Add(word);
        foreach (var (x, y, letter) in word.Letters)
            _letters[(x, y)] = letter;
    }
}
