namespace Lexaloo.Wire;

/// <summary>A board of other squares than the usual one.</summary>
public sealed class SoloBoard : IBackendRow
{
    private const char Start = '*';

    /// <summary>d, t: a letter counts double, triple; D, T: a word does.</summary>
    private static readonly Dictionary<char, int> Codes = new()
    {
        ['.'] = 0,
        [Start] = 1,
        ['d'] = 3,
        ['t'] = 4,
        ['D'] = 7,
        ['T'] = 8,
    };

    public string Id { get; set; } = "";

    /// <summary>Row by row, from the top.</summary>
    public string[] Squares { get; set; } = [];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Array.Exists(Squares, row => row.Length != Squares[0].Length) ? $"the board {Id} has rows of different lengths"
        : string.Concat(Squares).Count(static square => square == Start) != 1
            ? $"the board {Id} doesn't say where to start"
        : string.Concat(Squares).FirstOrDefault(static square => !Codes.ContainsKey(square)) is not '\0' and var odd
            ? $"the board {Id} has a square {odd}"
        : null;

    public int[][] ToLayout() => Array.ConvertAll(Squares, static row => row.Select(square => Codes[square]).ToArray());
}
