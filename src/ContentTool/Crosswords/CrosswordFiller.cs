namespace Lexaloo.ContentTool;

/// <summary>Lays words into shapes until all lines and all columns are words.</summary>
internal sealed class CrosswordFiller
{
    // After so many lines another beginning is more likely to succeed.
    private const int MostLines = 1000;

    private readonly Random _random;
    private readonly Dictionary<int, string[]> _words;
    private readonly Dictionary<int, WordTree> _trees;
    private readonly string[] _lines = new string[CrosswordShape.Size];
    private int _tried;

    public CrosswordFiller(IEnumerable<string> words, Random random)
    {
        _random = random;
        string[] shuffled = [.. words];
        random.Shuffle(shuffled);
        _words = shuffled.GroupBy(static word => word.Length).ToDictionary(static one => one.Key, Enumerable.ToArray);
        _trees = _words.ToDictionary(static length => length.Key, static length => WordTree.Of(length.Value));
    }

    /// <returns>The words, first those across; none when it didn't succeed soon.</returns>
    public IReadOnlyList<string>? Fill(CrosswordShape shape)
    {
        _tried = 0;
        var columns = Enumerable.Range(0, CrosswordShape.Size).Select(x => _trees[shape.Column(x).Length]);
        return Continue(shape, 0, [.. columns]) ? WordsIn(shape) : null;
    }

    private bool Continue(CrosswordShape shape, int y, WordTree[] columns)
    {
        if (y == CrosswordShape.Size)
            return !HasRelatives(WordsIn(shape));
        var (start, length) = shape.Line(y);
        var words = _words[length];
        var first = _random.Next(words.Length);
        for (var i = 0; i < words.Length && _tried < MostLines; i++)
        {
            var word = words[(first + i) % words.Length];
            if (!Fits(word, columns.AsSpan(start)))
                continue;
            _tried++;
            _lines[y] = word;
            WordTree[] next = [.. columns];
            for (var x = 0; x < length; x++)
                next[start + x] = columns[start + x].After(word[x])!;
            if (Continue(shape, y + 1, next))
                return true;
        }
        return false;
    }

    private static bool Fits(string word, ReadOnlySpan<WordTree> columns)
    {
        for (var x = 0; x < word.Length; x++)
        {
            if (columns[x].After(word[x]) == null)
                return false;
        }
        return true;
    }

    private List<string> WordsIn(CrosswordShape shape) =>
        [
            .. _lines,
            .. Enumerable
                .Range(0, CrosswordShape.Size)
                .Select(x =>
                    string.Concat(
                        Enumerable
                            .Range(shape.Column(x).Start, shape.Column(x).Length)
                            .Select(y => _lines[y][x - shape.Line(y).Start])
                    )
                ),
        ];

    /// <summary>A word that comes twice, or TEE beside TEES, would give the other away.</summary>
    private static bool HasRelatives(List<string> words) =>
        words
            .Where(
                (word, i) => words.Where((other, j) => i != j && other.StartsWith(word, StringComparison.Ordinal)).Any()
            )
            .Any();
}
