namespace Lexaloo.Game;

/// <summary>Each assignment of a tile's state is news, also when it stays the same.</summary>
internal sealed class TileStateComparer : IEqualityComparer<TileState>
{
    public static readonly TileStateComparer Instance = new();

    public bool Equals(TileState x, TileState y) => false;

    public int GetHashCode(TileState state) => throw new NotSupportedException();
}
