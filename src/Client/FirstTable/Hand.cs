using System.Numerics;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>
/// Carries the player's tiles between the rack and the board: one at a time under the pointer, or with a tap on the tile
/// and one on the square.
/// </summary>
internal sealed class Hand(BoardView board, RackView rack, SceneObject layer, Action<string> play)
{
    private const float OverRack = 1.12f;
    private const float OverBoard = 1.15f;
    private const float CentreSeconds = 0.1f;

    // On a screen of 160 dots per inch.
    private const float TapDistance = 8;

    private TileView? _held;
    private TileView? _chosen;
    private int _finger;
    private Vector2 _pointer;
    private Vector2 _grip;
    private float _scale;
    private bool _wasChosen;
    private int? _place;

    /// <summary>A tile was put down, on the board or in the rack.</summary>
    public event Action? Changed;

    public void Take(TileView tile, PointerEvent e)
    {
        if (_held is not null)
            return;
        // It follows from the first movement on.
        e.Dragging = true;
        _wasChosen = tile == _chosen;
        Choose(null);
        _place = tile.Square is null ? rack.Lift(tile) : null;
        if (_place is null)
            board.Remove(tile);
        Raise(tile);
        play("tile-pick-up");
        tile.IsLifted = true;
        (_held, _finger, _pointer, _scale) = (tile, e.Finger, e.Position, 0);
        _grip = tile.Point - PointOf(_pointer);
        Tweens.Value(() => _grip, MoveGrip, Vector2.Zero, CentreSeconds).On(tile);
        Follow();
    }

    public void Move(PointerEvent e)
    {
        if (_held is null || e.Finger != _finger)
            return;
        _pointer = e.Position;
        Follow();
    }

    public void Drop(PointerEvent e)
    {
        if (_held is not { } tile || e.Finger != _finger)
            return;
        Move(e);
        var isTap = Vector2.Distance(e.Position, e.PressPosition) < TapDistance * Display.Dpi / 160;
        if (board.Target is { } square && !isTap)
            Lay(tile, square);
        else
            PutBack(tile, _place, isChosen: isTap && _place is not null && !_wasChosen);
        LetGo(tile);
        play("tile-drop");
        Changed?.Invoke();
    }

    /// <summary>Lays the chosen tile, if there is one, where the board was tapped.</summary>
    public void Tap(PointerEvent e)
    {
        if (_chosen is not { } tile || board.FreeSquareAt(PointOf(e.Position)) is not { } square)
            return;
        _chosen = null;
        rack.Remove(tile);
        Raise(tile);
        Lay(tile, square);
        play("tile-drop");
        Changed?.Invoke();
    }

    /// <summary>Takes tiles from the board back into the rack.</summary>
    public void TakeBack(IEnumerable<TileView> tiles)
    {
        var taken = tiles.ToArray();
        foreach (var tile in taken)
        {
            board.Remove(tile);
            Raise(tile);
            PutBack(tile);
        }
        if (taken.Length > 0)
            play("tile-drop");
        Changed?.Invoke();
    }

    /// <summary>Puts down whatever it holds or has chosen.</summary>
    public void Rest()
    {
        Choose(null);
        if (_held is not { } tile)
            return;
        PutBack(tile, _place);
        LetGo(tile);
    }

    /// <summary>Keeps the tile under the pointer, also when the screen changes below it.</summary>
    public void Follow()
    {
        if (_held is not { } tile)
            return;
        tile.Point = PointOf(_pointer) + _grip;
        board.Target = board.FreeSquareAt(tile.Point);
        rack.Gap = board.Target is null ? rack.PlaceAt(tile.Point) : null;
        var scale = board.Target is null ? OverRack : board.TileScale * OverBoard;
        if (scale != _scale)
            tile.ScaleTo(_scale = scale);
    }

    private Vector2 PointOf(Vector2 position) =>
        layer.Box!.TryLocalPoint(position, null, out var point) ? point : default;

    private void MoveGrip(Vector2 grip)
    {
        _grip = grip;
        Follow();
    }

    private void Raise(TileView tile)
    {
        tile.Object.MoveTo(layer);
        tile.Object.Order = int.MaxValue;
    }

    private void LetGo(TileView tile)
    {
        _held = null;
        board.Target = null;
        tile.IsLifted = false;
    }

    private void Lay(TileView tile, Coord square)
    {
        tile.IsChosen = true;
        board.Put(tile, square);
    }

    private void PutBack(TileView tile, int? place = null, bool isChosen = false)
    {
        // A blank has no letter in the rack.
        if (tile.Tile.IsBlankTile)
            tile.Meaning = null;
        tile.IsChosen = false;
        if (isChosen)
            Choose(tile);
        rack.Add(tile, place);
    }

    private void Choose(TileView? tile)
    {
        if (_chosen is { } before)
        {
            before.IsChosen = false;
            _chosen = null;
            rack.Arrange();
        }
        if (tile is null)
            return;
        tile.IsChosen = true;
        _chosen = tile;
    }
}
