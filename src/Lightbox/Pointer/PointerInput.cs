using System.Numerics;

namespace Lightbox;

/// <summary>What the host tells of a finger or the mouse, in the order in which it happened.</summary>
internal readonly record struct PointerInput(
    PointerAction Action,
    Vector2 Position,
    int Finger = 0,
    Vector2 Wheel = default,
    bool Pinch = false,
    bool IsTouch = false
);
