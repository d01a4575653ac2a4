using System.Numerics;

namespace Lightbox;

/// <summary>Plays two fingers for a wheel that turns while the pinch key is held.</summary>
internal sealed class WheelPinch(TouchList touches)
{
    // Numbers that no real finger has.
    private const int FirstFinger = 1000;
    private const double RestSeconds = 0.4;

    private Vector2 _center;
    private float _distance;
    private double _lastTurn;
    private bool _isDown;

    public void Turn(Vector2 center, float pixels, double now)
    {
        _lastTurn = now;
        if (!_isDown)
        {
            _isDown = true;
            _center = center;
            _distance = Display.Dpi;
            Tell(PointerAction.Press);
            return;
        }
        _distance = MathF.Max(_distance + pixels, 1);
        Tell(PointerAction.Move);
    }

    /// <summary>Lifts the fingers once the wheel rests.</summary>
    public void Step(double now)
    {
        if (!_isDown || now - _lastTurn < RestSeconds)
            return;
        _isDown = false;
        Tell(PointerAction.Release);
    }

    private void Tell(PointerAction action)
    {
        var half = new Vector2(_distance / 2, 0);
        touches.Take(new(action, _center - half, FirstFinger));
        touches.Take(new(action, _center + half, FirstFinger + 1));
    }
}
