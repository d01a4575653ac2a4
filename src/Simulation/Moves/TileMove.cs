using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Moves;

/// <summary>A tile on the square where it is placed, staged or suggested.</summary>
/// <param name="wordIndex">The item's position in the move text; -1 for a generated move.</param>
public sealed class TileMove(GameboardTile tile, Coord coord, int wordIndex) : IEquatable<TileMove>
{
    public GameboardTile Tile { get; } = tile;
    public Coord Coord { get; } = coord;
    public int WordIndex { get; } = wordIndex;

    public int X => Coord.X;
    public int Y => Coord.Y;

    public bool Equals(TileMove? other) => other != null && Coord == other.Coord && Tile.Equals(other.Tile);

    public override bool Equals(object? obj) => Equals(obj as TileMove);

    public override int GetHashCode() => X + Y + Tile.LetterIndex;
}
