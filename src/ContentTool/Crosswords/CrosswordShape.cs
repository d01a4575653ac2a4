/*
 * Finds all five by five patterns that a small crossword can have, and tells where the word of
 * each line and column starts and how long it is. Find holds a line as bits, with the leftmost
 * square in bit 0, and chooses only the first three lines, as the last two are the first two
 * turned. All keeps the result, so that callers pick a shape by index.
 */
using System.Numerics;

namespace Lexaloo.ContentTool;

/// <summary>
/// Where a small crossword has letters: each line and each column is one word of three letters at least, and upside down
/// it looks the same.
/// </summary>
internal sealed class CrosswordShape
{
    public const int Size = 5;

    private const int ShortestWord = 3;

    private readonly (int Start, int Length)[] _lines;
    private readonly (int Start, int Length)[] _columns;

    private CrosswordShape(IReadOnlyList<uint> lines)
    {
        _lines = [.. lines.Select(RunOf)];
        // Bit x of each line goes into one number with the top line in bit 0, so a column's Start
        // counts from the top.
        _columns =
        [
            .. Enumerable
                .Range(0, Size)
                .Select(column =>
                    RunOf(lines.Select((line, y) => (line >> column & 1) << y).Aggregate((a, b) => a | b))
                ),
        ];
    }

    public static IReadOnlyList<CrosswordShape> All { get; } = [.. Find()];

    public (int Start, int Length) Line(int y) => _lines[y];

    public (int Start, int Length) Column(int x) => _columns[x];

    private static IEnumerable<CrosswordShape> Find()
    {
        var runs = Enumerable.Range(0, 1 << Size).Select(static line => (uint)line).Where(IsOneWord).ToList();
        return from first in runs
            from second in runs
            from middle in runs
            where middle == UpsideDown(middle)
            let lines = new[] { first, second, middle, UpsideDown(second), UpsideDown(first) }
            where
                Enumerable
                    .Range(0, Size)
                    .All(x => IsOneWord(lines.Select((line, y) => (line >> x & 1) << y).Aggregate((a, b) => a | b)))
            select new CrosswordShape(lines);
    }

    /// <summary>
    /// RunOf counts letters without seeing gaps, so they are compared with a solid block: 01110
    /// shifts to 111 and passes, 10110 shifts to 1011 and fails.
    /// </summary>
    private static bool IsOneWord(uint letters)
    {
        var (start, length) = RunOf(letters);
        return length >= ShortestWord && letters >> start == (1u << length) - 1;
    }

    private static (int Start, int Length) RunOf(uint letters) =>
        (BitOperations.TrailingZeroCount(letters), BitOperations.PopCount(letters));

    private static uint UpsideDown(uint line) =>
        Enumerable.Range(0, Size).Aggregate(0u, (turned, x) => turned | (line >> x & 1) << (Size - 1 - x));
}
