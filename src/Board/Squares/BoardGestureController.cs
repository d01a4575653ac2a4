using System.Numerics;

namespace Lexaloo.Board;

/// <summary>Takes clicks on the board, brings it nearer with two quick ones, and lets two fingers pull it apart.</summary>
public sealed class BoardGestureController : Component, IPointerClick, IStep
{
    private float? _initialDistance;
    private bool _wasAnswer;

    /// <summary>How much further apart, or nearer, the fingers have to be.</summary>
    [Set]
    public float PinchThresholdInches { get; set; } = 0.5f;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    private bool CanZoom => Board!.IsInteractable && Board.IsGameboardZoomAllowed();

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Hit is not { } hit)
            return;
        // Who has chosen a square with a double click didn't ask to see it nearer.
        _wasAnswer = Board!.OnBoardClicked(hit.WorldPosition) || e.ClickCount > 1 && _wasAnswer;
        if (!CanZoom || _wasAnswer || e.ClickCount % 2 != 0)
            return;
        if (Board.IsZoomedIn)
            Board.ZoomOut(force: false);
        else
            Board.ZoomIn(Board.GetCoordForWorldPosition(hit.WorldPosition));
    }

    void IStep.Step()
    {
        if (Touches.Count != 2 || Touches.Down != 2 || !CanZoom)
        {
            if (_initialDistance is not null)
                Board!.SetScroll(Board.IsZoomedIn);
            _initialDistance = null;
            return;
        }
        var (a, b) = (Touches.Get(0).Position, Touches.Get(1).Position);
        var distance = Vector2.Distance(a, b);
        if (_initialDistance is not { } initial)
        {
            var camera = Object.Above<Canvas>()?.Root.Camera;
            if (!Box!.Contains(a, camera) || !Box.Contains(b, camera))
                return;
            _initialDistance = distance;
            // Two fingers must not pull the board along.
            Board!.SetScroll(false);
            return;
        }
        var threshold = PinchThresholdInches * Display.Dpi;
        if (distance - initial > threshold)
            Board!.ZoomIn(Board.GetCoordForWorldPosition(PointAt((a + b) / 2)));
        else if (initial - distance > threshold)
            Board!.ZoomOut(force: false);
        else
            return;
        _initialDistance = null;
    }

    private Vector3 PointAt(Vector2 screen) =>
        Box!.TryLocalPoint(screen, Object.Above<Canvas>()?.Root.Camera, out var point)
            ? Box.ToWorld(new(point, 0))
            : default;
}
