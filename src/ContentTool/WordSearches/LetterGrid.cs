namespace Lexaloo.ContentTool;

/// <summary>Letters in lines, some of them still missing.</summary>
internal sealed class LetterGrid
{
    public const int Width = 9;
    public const int Height = 10;

    private const char Missing = '\0';

    private static readonly (int X, int Y)[] Directions =
    [
        (1, 0),
        (0, 1),
        (1, 1),
        (1, -1),
        (-1, 0),
        (0, -1),
        (-1, -1),
        (-1, 1),
    ];

    private readonly char[,] _letters = new char[Width, Height];

    public IReadOnlyList<string> Rows =>
        [
            .. Enumerable
                .Range(0, Height)
                .Select(y => string.Concat(Enumerable.Range(0, Width).Select(x => _letters[x, y]))),
        ];

    /// <summary>Lays it anywhere, across letters that fit.</summary>
    /// <returns>False when there is no room.</returns>
    public bool TryHide(string word, Random random)
    {
        var places = Starts().Where(place => Fits(place, word)).ToArray();
        if (places.Length == 0)
            return false;
        var ((x, y), (dx, dy)) = places[random.Next(places.Length)];
        for (var i = 0; i < word.Length; i++)
            _letters[x + i * dx, y + i * dy] = word[i];
        return true;
    }

    public void Fill(string letters, Random random)
    {
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
            {
                if (_letters[x, y] == Missing)
                    _letters[x, y] = letters[random.Next(letters.Length)];
            }
        }
    }

    public int Count(string word) => Starts().Count(place => Reads(place, word));

    private static IEnumerable<((int X, int Y) At, (int X, int Y) Direction)> Starts() =>
        from x in Enumerable.Range(0, Width)
        from y in Enumerable.Range(0, Height)
        from direction in Directions
        select ((x, y), direction);

    private bool Fits(((int X, int Y) At, (int X, int Y) Direction) place, string word) =>
        LettersFrom(place, word.Length) is { } there
        && word.Zip(there).All(static pair => pair.Second is Missing || pair.Second == pair.First);

    private bool Reads(((int X, int Y) At, (int X, int Y) Direction) place, string word) =>
        _letters[place.At.X, place.At.Y] == word[0]
        && LettersFrom(place, word.Length) is { } there
        && word.AsSpan().SequenceEqual(there);

    private char[]? LettersFrom(((int X, int Y) At, (int X, int Y) Direction) place, int length)
    {
        var ((x, y), (dx, dy)) = place;
        var (endX, endY) = (x + (length - 1) * dx, y + (length - 1) * dy);
        if (endX is < 0 or >= Width || endY is < 0 or >= Height)
            return null;
        var letters = new char[length];
        for (var i = 0; i < length; i++)
            letters[i] = _letters[x + i * dx, y + i * dy];
        return letters;
    }
}
