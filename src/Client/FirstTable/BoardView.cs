using System.Numerics;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>The squares of the board with the tiles on them, and the marks that tell about them.</summary>
internal sealed class BoardView
{
    private const float Gap = 2;
    private const float SettleSeconds = 0.18f;
    private const float TargetMargin = 7;

    private readonly GameSpec _spec;
    private readonly SceneObject _layer;
    private readonly Box _board;
    private readonly SceneObject _target;
    private readonly Dictionary<Coord, TileView> _tiles = [];

    public BoardView(GameSpec spec, SceneObject screen)
    {
        _spec = spec;
        _layer = screen.Find("BoardTiles")!;
        _board = screen.Find("Board")!.Box!;
        _target = screen.Find("Target")!;
        _target.Box!.SizeDelta = new Vector2(Cell + TargetMargin);
        var squares = screen.Find("Squares")!;
        foreach (var square in Squares)
            AddSquare(squares, square);
    }

    /// <summary>Of a tile that lies on a square.</summary>
    public float TileScale => (Cell - Gap) / TileView.Size;

    public float Cell => (_board.Area.Width + Gap) / _spec.Width;

    public IEnumerable<TileView> Tiles => _tiles.Values;

    /// <summary>The square where a tile in the hand would go.</summary>
    public Coord? Target
    {
        get;
        set
        {
            field = value;
            _target.Active = value is not null;
            if (value is { } square)
                _target.Box!.AnchoredPosition = PointOf(square);
        }
    }

    public void Put(TileView tile, Coord square, float seconds = SettleSeconds, float delay = 0)
    {
        tile.Square = square;
        _tiles.Add(square, tile);
        Send(tile, square, seconds, delay);
    }

    public void Remove(TileView tile)
    {
        _tiles.Remove(tile.Square!.Value);
        tile.Square = null;
    }

    public TileView? TileAt(Coord square) => _tiles.GetValueOrDefault(square);

    /// <summary>The nearest free square around a point of the layer; none where there is none.</summary>
    public Coord? FreeSquareAt(Vector2 point)
    {
        var place = _board.ToLocal(_layer.Place.ToWorld(new Vector3(point, 0))).AsVector2();
        Coord? nearest = null;
        var least = Cell;
        foreach (var square in Squares)
        {
            var distance = Vector2.Distance(PlaceOf(square), place);
            if (distance < least && !_tiles.ContainsKey(square))
                (nearest, least) = (square, distance);
        }
        return nearest;
    }

    /// <summary>The middle of a square, counted as the tiles' places are.</summary>
    public Vector2 PointOf(Coord square) =>
        _layer.Place.ToLocal(_board.ToWorld(new Vector3(PlaceOf(square), 0))).AsVector2();

    /// <summary>The screen has another size.</summary>
    public void Arrange()
    {
        foreach (var (square, tile) in _tiles)
        {
            if (tile.Object.Parent == _layer)
                tile.Point = PointOf(square);
            else
                Send(tile, square, SettleSeconds);
        }
    }

    private IEnumerable<Coord> Squares =>
        from y in Enumerable.Range(0, _spec.Height)
        from x in Enumerable.Range(0, _spec.Width)
        select new Coord(x, y);

    private Vector2 PlaceOf(Coord square) =>
        new Vector2(square.X - (_spec.Width - 1) / 2f, (_spec.Height - 1) / 2f - square.Y) * Cell;

    // Until it has arrived it passes over everything else.
    private void Send(TileView tile, Coord square, float seconds, float delay = 0) =>
        tile.GoTo(PointOf(square), TileScale, seconds, delay, () => tile.Object.MoveTo(_layer));

    private void AddSquare(SceneObject squares, Coord square)
    {
        var item = Assets.Make(SquareTemplates.AddressOf(_spec.GetBonusTileTypeAtCoord(square)), squares);
        item.Box!.SizeDelta = new Vector2(Cell - Gap);
        item.Box.AnchoredPosition = PlaceOf(square);
    }
}
