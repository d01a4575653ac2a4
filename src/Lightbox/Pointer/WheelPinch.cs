using System.Numerics;

namespace Lightbox;

/// <summary>Plays two fingers for a wheel that turns while the pinch key is held.</summary>
internal sealed class WheelPinch(TouchList touches)
{
    // Numbers that no real finger has.
    private const int FirstFinger = 1000;
    private const double RestSeconds = 0.4;

    /// <summary>On a screen of 160 dots per inch: one notch is as much as people pull two fingers apart.</summary>
    private const float Reach = 1.5f;

    private Vector2 _center;
    private Vector2 _axis;
    private float _distance;

    /// <summary>Until the next frame, in which the fingers get there.</summary>
    private float _way;

    private double _lastTurn;
    private bool _isDown;

    public void Turn(Vector2 center, float wheel, double now)
    {
        _lastTurn = now;
        _way += wheel * Reach * Display.Dpi / 160;
        if (!_isDown)
        {
            _isDown = true;
            _distance = wheel > 0 ? 0 : Display.Dpi;
            // Both go down on what the pointer is on, though that may end beside it. It fills the shorter way at least.
            var size = new Vector2(Display.Width, Display.Height);
            _axis = size.X < size.Y ? Vector2.UnitX : Vector2.UnitY;
            _center = center + _axis * MathF.CopySign(_distance / 2, Vector2.Dot(size / 2 - center, _axis));
            Tell(PointerAction.Press);
        }
    }

    /// <summary>Lifts the fingers once the wheel rests.</summary>
    public void Step(double now)
    {
        if (_way != 0)
        {
            (_distance, _way) = (MathF.Max(_distance + _way, 1), 0);
            Tell(PointerAction.Move);
        }
        if (!_isDown || now - _lastTurn < RestSeconds)
            return;
        _isDown = false;
        Tell(PointerAction.Release);
    }

    private void Tell(PointerAction action)
    {
        var half = _axis * _distance / 2;
        touches.Take(new(action, _center - half, FirstFinger));
        touches.Take(new(action, _center + half, FirstFinger + 1));
    }
}
