using System.Numerics;
using System.Runtime.InteropServices;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>The player's tiles in a row. It closes its gaps, but for one that is kept open for a tile in the hand.</summary>
internal sealed class RackView(SceneObject rack, SceneObject layer, int size)
{
    private const float Seconds = 0.2f;
    private const float DealSeconds = 0.35f;
    private const float DealDelay = 0.06f;
    private const float Reach = 44;
    private const float ChosenHeight = 9;

    private readonly List<TileView> _tiles = [];

    public IReadOnlyList<TileView> Tiles => _tiles;

    /// <summary>Where a tile from the hand would go.</summary>
    public int? Gap
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Arrange();
        }
    }

    private float Step => (rack.Box!.Area.Width - TileView.Size) / (size - 1);

    private Vector2 Middle => layer.Place.ToLocal(rack.Place.Position).AsVector2();

    /// <summary>New tiles come one after another from where they are.</summary>
    public void Deal(IReadOnlyList<TileView> tiles)
    {
        _tiles.AddRange(tiles);
        Arrange();
        for (var i = 0; i < tiles.Count; i++)
            tiles[i].GoTo(PointOf(_tiles.IndexOf(tiles[i])), 1, DealSeconds, i * DealDelay);
    }

    /// <summary>Into the gap if there is one, else to its place, or behind the others.</summary>
    public void Add(TileView tile, int? place)
    {
        _tiles.Insert(Math.Min(Gap ?? place ?? _tiles.Count, _tiles.Count), tile);
        CloseGap();
    }

    /// <summary>Takes a tile out, and keeps its place open.</summary>
    public int Lift(TileView tile)
    {
        var place = _tiles.IndexOf(tile);
        _tiles.RemoveAt(place);
        Gap = place;
        return place;
    }

    public void Remove(TileView tile)
    {
        _tiles.Remove(tile);
        Arrange();
    }

    public void Shuffle(Random random)
    {
        random.Shuffle(CollectionsMarshal.AsSpan(_tiles));
        Arrange();
    }

    /// <summary>The place nearest to a point of the layer; none when the rack is too far away.</summary>
    public int? PlaceAt(Vector2 point)
    {
        var away = point - Middle;
        return MathF.Abs(away.Y) > Reach
            ? null
            : Math.Clamp((int)MathF.Round(away.X / Step + _tiles.Count / 2f), 0, _tiles.Count);
    }

    public void Arrange()
    {
        for (var i = 0; i < _tiles.Count; i++)
            _tiles[i].GoTo(PointOf(i), 1, Seconds);
    }

    private void CloseGap()
    {
        if (Gap is null)
            Arrange();
        Gap = null;
    }

    private Vector2 PointOf(int index)
    {
        var count = _tiles.Count + (Gap is null ? 0 : 1);
        var place = index >= Gap ? index + 1 : index;
        return Middle + new Vector2((place - (count - 1) / 2f) * Step, _tiles[index].IsChosen ? ChosenHeight : 0);
    }
}
