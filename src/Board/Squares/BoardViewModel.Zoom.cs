using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The player sees the whole board, or looks near and moves it with a finger.</summary>
public sealed partial class BoardViewModel
{
    private const float ZoomDuration = 0.21f;
    private const float ZoomInScale = 0.8f;

    /// <summary>A small board on a tablet.</summary>
    private const float LargestScale = 1.25f;

    private const double SecondsToNotice = 0.5;

    private Tween? _zoom;
    private double _lastZoom = double.NegativeInfinity;

    /// <summary>Holds on to the whole board, whatever the player does.</summary>
    public bool IsZoomManuallyDisabled { get; set; }

    /// <summary>The player has seen where the squares lie. Just after a zoom he may tap where one lay before.</summary>
    public bool IsSteady => Clock.RealNow - _lastZoom >= SecondsToNotice;

    public bool IsZoomedIn => _gameboardState?.IsZoomedIn == true;

    private Vector2 WindowSize => (ScrollRect!.Window ?? ScrollRect.Box!).Area.Size;

    public float GetZoomInScale() => ZoomInScale;

    /// <summary>With which all of it is seen.</summary>
    public float GetZoomOutScale()
    {
        var (window, board) = (WindowSize, BoardContainer.Area.Size);
        return Math.Clamp(MathF.Min(window.X, window.Y) / MathF.Max(MathF.Max(board.X, board.Y), 1), 0, LargestScale);
    }

    /// <summary>A tablet shows the board large enough.</summary>
    public bool IsGameboardZoomAllowed() => !IsZoomManuallyDisabled && !Display.IsTablet;

    public void ZoomIn(Coord coord)
    {
        if (!IsGameboardZoomAllowed() || IsZoomedIn)
            return;
        _gameboardState!.ZoomedIn.Value = BoardZoomState.ZoomedIn;
        var board = BoardContainer.Area.Size;
        // As near to the middle as the edges of the board allow.
        var center = GetLocalPositionForCoord(coord) + new Vector2(BorderWidth) - board / 2;
        var most = Vector2.Max(board * ZoomInScale - WindowSize, Vector2.Zero) / 2;
        Zoom(ZoomInScale, Vector2.Clamp(-center * ZoomInScale, -most, most), ZoomDuration);
    }

    /// <param name="force">At once, and also when all of the board is seen.</param>
    public void ZoomOut(bool force)
    {
        if (!force && !IsZoomedIn)
            return;
        _gameboardState!.ZoomedIn.Value = BoardZoomState.ZoomedOut;
        Zoom(GetZoomOutScale(), Vector2.Zero, force ? 0 : ZoomDuration);
    }

    /// <summary>For who needs to know where a square will lie.</summary>
    public void EndZoom() => _zoom?.Complete();

    /// <summary>The player may move the board.</summary>
    public void SetScroll(bool canScroll) => ScrollRect!.Horizontal = ScrollRect.Vertical = canScroll;

    /// <summary>The whole board stays in view.</summary>
    protected override void OnBoxChanged()
    {
        if (_gameboardState is not null && !(IsZoomedIn && IsGameboardZoomAllowed()))
            ZoomOut(force: true);
    }

    private void Zoom(float scale, Vector2 place, float seconds)
    {
        _zoom?.Kill();
        if (seconds > 0)
            _lastZoom = Clock.RealNow;
        ScrollRect!.StopMovement();
        SetScroll(false);
        _zoom = new Sequence()
            .Append(BoardContainer.ScaleTo(new Vector3(scale, scale, 1), seconds).Ease(Ease.InOutQuad))
            .Join(BoardContainer.SlideTo(place, seconds).Ease(Ease.InOutQuad))
            .WhenComplete(() => SetScroll(IsZoomedIn));
        if (seconds == 0)
            _zoom.Complete();
    }
}
