/*
 * Draws the squares given to SetCoordinates, where each call replaces the earlier set; no other
 * tiles take part, so its own squares are also the neighbours that shape the outline.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>Any squares of the board as one shape.</summary>
public sealed class MeldedTextureGraphic : BaseMeldedGraphic
{
    private readonly HashSet<Coord> _occupiedCoordinates = [];

    public void SetCoordinates(IEnumerable<Coord> coords)
    {
        _occupiedCoordinates.Clear();
        _occupiedCoordinates.UnionWith(coords);
        MarkAsDirty();
    }

    protected override bool IsOccupied(int x, int y) => _occupiedCoordinates.Contains(new(x, y));

    protected override BoardNeighborFlags GetNeighborInfoForAll(int x, int y) => GetNeighborInfo(x, y, IsOccupied);
}
