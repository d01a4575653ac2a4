namespace Lexaloo.Wire;

/// <summary>A board of other squares than the usual one.</summary>
public sealed class SoloBoard : IBackendRow
{
    private const char Start = '*';

    private const char Blocked = '#';

    /// <summary>
    /// d, t: a letter counts double, triple; D, T: a word does; ?: the square hides a surprise; #: no tile can lie there.
    /// </summary>
    private static readonly Dictionary<char, int> Codes = new()
    {
        ['.'] = 0,
        [Start] = 1,
        ['d'] = 3,
        ['t'] = 4,
        ['D'] = 7,
        ['T'] = 8,
        [Blocked] = 11,
        ['?'] = 20,
    };

    public string Id { get; set; } = "";

    /// <summary>Row by row, from the top.</summary>
    public string[] Squares { get; set; } = [];

    /// <summary>Games on it need a rule for that.</summary>
    public bool HasBlockedSquares => Array.Exists(Squares, static row => row.Contains(Blocked));

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem => ProblemOf(Id, Squares);

    public int[][] ToLayout() => ToLayout(Squares);

    internal static string? ProblemOf(string id, string[] squares) =>
        Array.Exists(squares, row => row.Length != squares[0].Length) ? $"the board {id} has rows of different lengths"
        : string.Concat(squares).Count(static square => square == Start) != 1
            ? $"the board {id} doesn't say where to start"
        : string.Concat(squares).FirstOrDefault(static square => !Codes.ContainsKey(square)) is not '\0' and var odd
            ? $"the board {id} has a square {odd}"
        : null;

    internal static int[][] ToLayout(string[] squares) =>
        Array.ConvertAll(squares, static row => row.Select(square => Codes[square]).ToArray());
}
