using System.Numerics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The board of a game: which square lies where, where a tile falls, and how near the player looks.</summary>
public sealed partial class BoardViewModel : BoardViewModelBase
{
    /// <summary>Around the squares.</summary>
    public const float BorderWidth = 8;

    private GameSimulation? _simulation;
    private GameboardState? _gameboardState;
    private Action<Coord>? _clickCallback;
    private readonly Observable<bool> _isClickAwaited = new();

    /// <summary>The player has chosen a tile, or is asked for a square: what hangs over the squares lets his click through.</summary>
    public IReadOnlyObservable<bool> IsClickAwaited => _isClickAwaited;

    /// <summary>Has the size of a square, and shows one where the board isn't drawn as a whole.</summary>
    [Set, RequireField]
    public SceneObject? BoardTileTemplate { get; set; }

    /// <summary>Takes what belongs to the squares.</summary>
    [Set, RequireField]
    public SceneObject? BoardTilesAndVMs { get; set; }

    /// <summary>Takes the player's tiles. Its origin is the lower left corner of the squares.</summary>
    [Set, RequireField]
    public Box? Tiles { get; set; }

    /// <summary>Frames the square on which a tile in the hand would fall.</summary>
    [Set]
    public Box? DropTarget { get; set; }

    [Set, RequireField]
    public ScrollView? ScrollRect { get; set; }

    public GameSimulation? Simulation => _simulation;

    public override Box TilesTransform => Tiles!;
    public override int SimulationWidth => _simulation?.Width ?? 0;
    public override int SimulationHeight => _simulation?.Height ?? 0;

    /// <summary>Grows and shrinks with all that lies on the board.</summary>
    public Box BoardContainer => ScrollRect!.Content!;

    public Vector2 TileSize => BoardTileTemplate!.Box!.Area.Size;

    /// <summary>Between two tiles.</summary>
    [Set]
    public float TileGap { get; set; }

    /// <summary>The player may act.</summary>
    public bool IsInteractable => _gameboardState?.Interactable.Value == true;

    public Coord? Target
    {
        set
        {
            DropTarget?.Object.Active = value is not null;
            if (value is { } coord)
                DropTarget?.LocalPosition = new(GetLocalPositionForCoord(coord), 0);
        }
    }

    public override Vector2 GetLocalPositionForCoord(Coord coord) => GetLocalRectForCoord(coord).Center;

    public Area GetLocalRectForCoord(Coord coord) =>
        new(new Vector2(coord.X, SimulationHeight - 1 - coord.Y) * TileSize, TileSize);

    /// <summary>The square at a point among the squares, or the one nearest to it.</summary>
    public Coord GetCoordForLocalPosition(Vector2 point)
    {
        var place = point / TileSize;
        return new(
            Math.Clamp((int)MathF.Floor(place.X), 0, SimulationWidth - 1),
            Math.Clamp(SimulationHeight - 1 - (int)MathF.Floor(place.Y), 0, SimulationHeight - 1)
        );
    }

    public Coord GetCoordForWorldPosition(Vector3 point) =>
        GetCoordForLocalPosition(TilesTransform.ToLocal(point).AsVector2());

    /// <summary>With which a tile fits on a square.</summary>
    public Vector3 GetScaleOf(Box tile)
    {
        var scale = (TileSize.X - TileGap) / tile.Area.Width;
        return new(scale, scale, 1);
    }

    /// <summary>
    /// Puts the middle of a widget at the first of these points for which it lies on the board and on no letter, in sight if
    /// it can; else at the first on the board, or at the last, as near as the edges allow.
    /// </summary>
    /// <param name="scale">Of the widget when it has come.</param>
    /// <param name="points">From the lower left of the square, in squares.</param>
    /// <returns>Whether all letters can be read.</returns>
    public bool HangOnSquare(Box widget, Coord coord, float scale, params ReadOnlySpan<Vector2> points)
    {
        var (board, square) = (BoardContainer.Area, GetLocalRectForCoord(coord));
        var half = widget.Area.Size * scale / 2;
        Vector2? inSight = null;
        Vector2? free = null;
        Vector2? onBoard = null;
        Vector2 inside = default;
        foreach (var point in points)
        {
            var place = TilesTransform.ToWorld(new(square.Corner + square.Size * point, 0));
            var wanted = BoardContainer.ToLocal(place).AsVector2();
            inside = Vector2.Clamp(wanted, board.Corner + half, board.Corner + board.Size - half);
            if (Vector2.DistanceSquared(inside, wanted) >= 1)
                continue;
            onBoard ??= inside;
            if (HidesLetter(inside, half))
                continue;
            free ??= inside;
            if (!IsInSight(inside, half))
                continue;
            inSight = inside;
            break;
        }
        widget.Position = BoardContainer.ToWorld(new(inSight ?? free ?? onBoard ?? inside, 0));
        return free is not null;
    }

    public BoardTileViewModel? GetTile(Coord coord) =>
        IsCoordValid(coord) ? BoardTileViewModels[coord.ToIndex(SimulationWidth)] : null;

    public bool IsCoordValid(Coord coord) =>
        coord.X >= 0 && coord.X < SimulationWidth && coord.Y >= 0 && coord.Y < SimulationHeight;

    /// <summary>Where letters lie over the board that nobody has played. Widgets keep off them, too.</summary>
    public IReadOnlyList<Coord> LettersAbove { get; set; } = [];

    public bool IsMoveStaged => _gameboardState?.IsMoveStaged == true;

    public bool IsCoordEmpty(Coord coord) =>
        IsCoordValid(coord) && _gameboardState?.IsBoardSpaceOccupied(coord) == false;

    public bool IsCoordBlockerTile(Coord coord) =>
        GetTile(coord)?.BonusTileType == BoardBonusTileType.BoardBonusTileBlocker;

    /// <summary>
    /// Where a tile falls that is dropped there: on that square, or the nearest free one of the first ring around it that
    /// has any. On a full board it stays on the first, which isn't free.
    /// </summary>
    public Coord GetDropCoord(Vector3 worldPosition)
    {
        var point = TilesTransform.ToLocal(worldPosition).AsVector2();
        var start = GetCoordForLocalPosition(point);
        if (IsCoordEmpty(start))
            return start;
        for (var ring = 1; ring < Math.Max(SimulationWidth, SimulationHeight); ring++)
        {
            var free = RingAround(start, ring).Where(IsCoordEmpty).ToArray();
            if (free.Length > 0)
                return free.MinBy(coord => Vector2.DistanceSquared(GetLocalPositionForCoord(coord), point));
        }
        return start;
    }

    /// <summary>Has the next clicks on the board go there; none ends it.</summary>
    public void SetClickCallback(Action<Coord>? callback) =>
        _isClickAwaited.Value = (_clickCallback = callback) is not null;

    /// <returns>Whether somebody has asked for it.</returns>
    public bool OnBoardClicked(Vector3 worldPosition)
    {
        if (_clickCallback is not { } callback)
            return false;
        callback(GetCoordForWorldPosition(worldPosition));
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState>(data, out var state))
            return;
        base.InitializeInternal(parent, data);
        _gameboardState?.Interactable.Changed -= OnInteractableChanged;
        (_gameboardState, _simulation) = (state, state.Simulation);
        state.Interactable.Changed += OnInteractableChanged;
        MakeSquares();
        ZoomOut(force: true);
    }

    protected override void OnDestroyed()
    {
        _gameboardState?.Interactable.Changed -= OnInteractableChanged;
        base.OnDestroyed();
    }

    private static IEnumerable<Coord> RingAround(Coord center, int ring) =>
        from y in Enumerable.Range(-ring, 2 * ring + 1)
        from x in Enumerable.Range(-ring, 2 * ring + 1)
        where Math.Max(Math.Abs(x), Math.Abs(y)) == ring
        select center + new Coord(x, y);

    private void MakeSquares()
    {
        foreach (var square in BoardTileViewModels)
        {
            if (GameboardState.BoardMeldingEnabled)
                square.Destroy();
            else
                square.Object.Destroy();
        }
        var squares = new BoardTileViewModel[SimulationWidth * SimulationHeight];
        BoardTileViewModels = squares;
        BoardContainer.SizeDelta =
            TileSize * new Vector2(SimulationWidth, SimulationHeight) + new Vector2(2 * BorderWidth);
        for (var i = 0; i < squares.Length; i++)
        {
            var coord = new Coord(i % SimulationWidth, i / SimulationWidth);
            squares[i] = GameboardState.BoardMeldingEnabled ? BoardTilesAndVMs!.Add<BoardTileViewModel>() : Show(coord);
            squares[i].Initialize(this, [_simulation!.GetBonusTileTypeAtCoord(coord)]);
        }
    }

    private BoardTileViewModel Show(Coord coord)
    {
        var square = BoardTileTemplate!.Clone(BoardTilesAndVMs);
        square.Place.LocalPosition = BoardTilesAndVMs!.Place.ToLocal(GetWorldPositionForCoord(coord));
        return square.Get<BoardTileViewModel>()!;
    }

    private void OnInteractableChanged(object? sender, EventArgs? e) => SetScroll(_gameboardState!.IsZoomedIn);

    /// <summary>The near board is larger than its window.</summary>
    private bool IsInSight(Vector2 middle, Vector2 half)
    {
        var window = ScrollRect!.Window ?? ScrollRect.Box!;
        return Contains(middle - half) && Contains(middle + half);

        bool Contains(Vector2 corner) =>
            window.Area.Contains(window.ToLocal(BoardContainer.ToWorld(new(corner, 0))).AsVector2());
    }

    /// <summary>A widget lies on more than the rim of a tile, whose letter fills the inner half.</summary>
    private bool HidesLetter(Vector2 middle, Vector2 half)
    {
        var place = TilesTransform.ToLocal(BoardContainer.ToWorld(new(middle, 0))).AsVector2();
        var (lowerLeft, upperRight) = (GetCoordForLocalPosition(place - half), GetCoordForLocalPosition(place + half));
        var reach = half + TileSize / 4;
        for (var x = lowerLeft.X; x <= upperRight.X; x++)
        for (var y = upperRight.Y; y <= lowerLeft.Y; y++)
        {
            var distance = Vector2.Abs(GetLocalPositionForCoord(new(x, y)) - place);
            if (
                distance.X < reach.X
                && distance.Y < reach.Y
                && (!IsCoordEmpty(new(x, y)) || LettersAbove.Contains(new(x, y)))
            )
                return true;
        }
        return false;
    }
}
