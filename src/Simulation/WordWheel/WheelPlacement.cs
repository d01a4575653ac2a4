using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.WordWheel;

/// <summary>A word of the grid, from its first square on.</summary>
public sealed record WheelPlacement(string Word, int X, int Y, bool IsAcross)
{
    public IEnumerable<Coord> Cells =>
        Enumerable.Range(0, Word.Length).Select(i => IsAcross ? new Coord(X + i, Y) : new Coord(X, Y + i));
}
