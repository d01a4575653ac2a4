using System.Collections;
using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The player takes the tile and lays it down, or taps it and then the square where it belongs.</summary>
public sealed partial class TileViewModel : IPointerDown, IPointerUp, IDrag, IEndDrag
{
    // On a screen of 160 dots per inch.
    private const float TapDistance = 8;
    private const float ScaleSeconds = 0.1f;

    // Above the middle of the rack, within which the others make room.
    private const float RackReach = 50;

    /// <summary>A hand that trembles presses twice where it means one press, and may take so long for it.</summary>
    private const double SecondPress = 0.65;

    private bool _isHeld;
    private bool _isTapped;
    private bool _wasTapped;

    private bool _isSecondPress;
    private double _lastDone = double.NegativeInfinity;

    private int _finger;
    private Vector2 _pointer;
    private Camera? _camera;
    private bool _isTouch;
    private Vector2 _grip;
    private float _scale;

    // Where it lay, and as what letter, if the player only taps it or calls its drag off.
    private (Coord? Square, int? Slot, byte Letter) _origin;

    // Of all tiles as this one was taken.
    private int?[] _slots = [];

    /// <summary>How much it grows under a finger, which hides it.</summary>
    [Set]
    public float TouchedScale { get; set; } = 1.7f;

    /// <summary>How much it grows under a mouse, which hits small squares. Over the board it is as large as there.</summary>
    [Set]
    public float PointedScale { get; set; } = 1.15f;

    /// <summary>From the finger to its middle. It hides neither the letter nor the square below.</summary>
    [Set]
    public Vector2 TouchedOffset { get; set; }

    /// <summary>From the finger to where the tile falls.</summary>
    [Set]
    public Vector2 TouchedAim { get; set; }

    /// <summary>In the world.</summary>
    private Vector3 Aim => Rack.DraggedTile!.ToWorld(new(PointUnderPointer() + (_isTouch ? TouchedAim : default), 0));

    public void OnPointerDown(PointerEvent e)
    {
        _isSecondPress = Clock.RealNow - _lastDone < SecondPress;
        if (_isHeld || Touches.Down > 1 || !State.Valid || _gameboardState!.Simulation.IsGameOver)
            return;
        if (GameboardViewModel.SwapRack is { } swapRack)
        {
            if (swapRack.IsBusy || _isSecondPress)
                return;
            FeelPickUp();
            swapRack.Toggle(TileIndex);
            return;
        }
        // The tile follows the finger from the first movement on.
        e.Dragging = true;
        (_isHeld, _finger, _pointer, _camera) = (true, e.Finger, e.Position, e.PressCamera);
        (_isTouch, _scale) = (e.IsTouch, 0);
        _origin = (State.BoardPosition, State.RackPosition, State.Tile!.LetterIndex);
        _wasTapped = _isTapped;
        GameboardViewModel.ChooseSquare(null);

        FeelPickUp();
        CreateSequence();
        SetRecord(State.UpdateDraggingStatus(true));
        Object.MoveTo(Rack.DraggedTile!.Object, keepWorld: true);
        Object.Order = int.MaxValue;
        Background!.Touchable = false;
        _grip = Place.LocalPosition.AsVector2() - PointUnderPointer();
        Tweens.Value(() => _grip, grip => _grip = grip, _isTouch ? TouchedOffset : Vector2.Zero, ScaleSeconds).On(this);
        GameEventBus.Instance.Dispatch(new TileDragChangedEvent(true, TileIndex));
        _gameboardState.MoveTileToRack(TileIndex, isSwapRack: false, slotIndex: null, TileAction.Loaded);
        _slots = _gameboardState.RememberSlots();
        StartRoutine(Hold());
        UpdateDeluxeTileAnimationState(DeluxeTileAnimationState.Drag);
        if (IsUsingDeluxeTileset)
        {
            StopRoutine(_tilting);
            _tilting = StartRoutine(Tilt());
        }
    }

    // Who goes on pressing means it after all.
    public void OnPointerUp(PointerEvent e)
    {
        if (!_isSecondPress)
            _lastDone = Clock.RealNow;
    }

    private static void FeelPickUp()
    {
        Sounds?.OnAudioEvent("tilePickUp");
        Haptics?.Impact();
    }

    public void OnDrag(PointerEvent e)
    {
        if (_isHeld && e.Finger == _finger)
            _pointer = e.Position;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!_isHeld || e.Finger != _finger)
            return;
        if (e.IsCanceled)
        {
            LetGo();
            PutBack();
            return;
        }
        _pointer = e.Position;
        Follow();
        var square = FindSquare();
        var isTap = Vector2.Distance(e.Position, e.PressPosition) < TapDistance * Display.Dpi / 160 || HasSlipped(e);
        LetGo();
        Sounds?.OnAudioEvent("tileDrop");
        Haptics?.Impact();
        if (isTap)
            TakeTap();
        else if (square is { } coord && !Board.IsCoordBlockerTile(coord))
            _gameboardState!.MoveTileToBoard(TileIndex, coord, autoZoomInGameboardPos: e.IsTouch);
        else
        {
            ReturnTileToRack(isDropping: true);
            if (square is not null)
                ModelRoot?.BlockerTilesUIManager.HearOfBlockedTile();
        }
    }

    /// <summary>The other letters of the word that he was laying have gone back.</summary>
    private void FollowOthers(GameBoardTilesRecalledEvent eventData)
    {
        if (!_isHeld || eventData.IsLocalPlayerAction)
            return;
        LetGo();
        ReturnTileToRack(isDropping: true, _origin.Slot);
    }

    void ISquareChooser.BeginChoice() => SetTapped(true);

    void ISquareChooser.EndChoice() => SetTapped(false);

    /// <summary>Picked with a tap, it waits for one on a square.</summary>
    private void SetTapped(bool isTapped)
    {
        if (_isTapped == isTapped)
            return;
        _isTapped = isTapped;
        NotifyPropertyChanged(nameof(IsChosen));
        if (!_isHeld && State.IsOnRack)
            GoToSlot(ShiftSeconds);
    }

    /// <summary>Goes to the square that was tapped, or the nearest free one.</summary>
    void ISquareChooser.TakeSquare(Coord square)
    {
        if (!Board.IsInteractable && !CanLieOn(square))
            return;
        GameboardViewModel.ChooseSquare(null);
        var free = Board.GetDropCoord(Board.GetWorldPositionForCoord(square));
        if (!Board.IsCoordEmpty(free))
            return;
        if (Board.IsCoordBlockerTile(free))
        {
            ModelRoot?.BlockerTilesUIManager.HearOfBlockedTile();
            return;
        }
        Sounds?.OnAudioEvent("tileDrop");
        _gameboardState!.MoveTileToBoard(TileIndex, free, autoZoomInGameboardPos: false);
        _lastDone = Clock.RealNow;
    }

    /// <summary>While a word is shown, a tap counts if he sees what he taps on. Else the tile stays chosen.</summary>
    private bool CanLieOn(Coord square) =>
        !_gameboardState!.Simulation.IsGameOver && Rack.IsTouchable && Board.IsSteady && Board.IsCoordEmpty(square);

    // From the board it goes home; from the rack it is chosen, or no more. A second press leaves it as the first has.
    private void TakeTap()
    {
        if (_isSecondPress)
            PutBack();
        else
            ReturnTileToRack(isDropping: true, _origin.Slot);
        if (_origin.Square is null && _wasTapped == _isSecondPress)
            GameboardViewModel.ChooseSquare(this);
    }

    /// <summary>The pointer has moved, but not off the place where the tile lay: nothing else would come of it.</summary>
    private bool HasSlipped(PointerEvent e)
    {
        var (ground, reach) = _origin.Square is null
            ? (Rack.RackTiles!, Rack.SlotWidth / 2)
            : (Board.TilesTransform, Board.TileSize.X / 2);
        return ground.TryLocalPoint(e.PressPosition, _camera, out var start)
            && ground.TryLocalPoint(e.Position, _camera, out var end)
            && Vector2.Distance(start, end) < reach
            && (
                _origin.Square is { } square
                    ? Board.GetCoordForLocalPosition(end) == square
                    : Rack.GetSlotForWorldPosition(ground.ToWorld(new(end, 0))) == _origin.Slot
            );
    }

    private IEnumerator Hold()
    {
        while (_isHeld)
        {
            Follow();
            yield return Wait.Frame;
        }
    }

    private void Follow()
    {
        Place.LocalPosition = new(PointUnderPointer() + _grip, 0);
        var isOverRack = Rack.RackTiles!.ToLocal(Aim).Y <= RackReach;
        var square = isOverRack ? null : FindSquare();
        Board.Target = square is { } coord && Board.IsCoordBlockerTile(coord) ? null : square;
        Grow(
            _isTouch ? TouchedScale
            : square is null ? PointedScale
            : Board.GetScaleOf(Box!).X * Board.BoardContainer.LocalScale.X
        );
        if (isOverRack)
            ReturnTileToRack(isDropping: false);
        else
            _gameboardState!.ReturnToSlots(_slots);
    }

    private void Grow(float scale)
    {
        if (_scale == scale)
            return;
        _scale = scale;
        Place.ScaleTo(scale, ScaleSeconds);
    }

    private Vector2 PointUnderPointer() =>
        Rack.DraggedTile!.TryLocalPoint(_pointer, _camera, out var point) ? point : default;

    /// <summary>The free square below it; none where it isn't over the board.</summary>
    private Coord? FindSquare()
    {
        var window = Board.ScrollRect!.Window ?? Board.ScrollRect.Box!;
        if (!window.Area.Contains(window.ToLocal(Aim).AsVector2()))
            return null;
        var coord = Board.GetDropCoord(Aim);
        return Board.IsCoordEmpty(coord) ? coord : null;
    }

    private void PutBack()
    {
        // The opponent may have laid his word there meanwhile.
        if (_origin.Square is { } square && Board.IsCoordEmpty(square))
            _gameboardState!.MoveTileToBoard(TileIndex, square, autoZoomInGameboardPos: false, _origin.Letter);
        else
            ReturnTileToRack(isDropping: true, _origin.Slot);
    }

    /// <param name="slot">None for the one below it.</param>
    private void ReturnTileToRack(bool isDropping, int? slot = null) =>
        _gameboardState!.EnsureRackSlotForTile(
            slot ?? Rack.GetSlotForWorldPosition(Aim),
            TileIndex,
            isSwapRack: false,
            isDropping
        );

    /// <summary>However the drag ends, the tile is as it was before.</summary>
    private void LetGo()
    {
        if (!_isHeld)
            return;
        _isHeld = false;
        Background!.Touchable = true;
        Board.Target = null;
        if (State.IsDragging)
            SetRecord(State.UpdateDraggingStatus(false));
        GameEventBus.Instance.Dispatch(new TileDragChangedEvent(false, TileIndex));
    }

    private void SetRecord(TileState state) => _gameboardState!.Tiles[TileIndex].Value = state;
}
