using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>A word in the letters, from its first to its last.</summary>
public sealed record HighlightedWordModel(string Word, Coord Start, Coord End)
{
    public IReadOnlyList<Coord> Cells => WordSearchHelper.CellsBetween(Start, End);
}
