namespace Lexaloo.Backend;

/// <param name="Cells">Line by line, as many lines as squares in a line; a dot is a black square.</param>
internal sealed record Crossword(string Cells, IReadOnlyList<string> Across, IReadOnlyList<string> Down)
{
    public int Size => (int)Math.Sqrt(Cells.Length);
}
