using System.Numerics;

namespace Lightbox;

/// <summary>
/// What a finger, or the mouse, is doing. Each finger has one for all its events; positions are pixels from the lower
/// left of the screen.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>The mouse is 0.</summary>
    public int Finger { get; internal init; }

    /// <summary>A finger on the glass, which hides what lies below it.</summary>
    public bool IsTouch { get; internal set; }

    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement since the event before, all moves of a frame together.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>How far the wheel scrolls, in units of the canvas; to the right and upward is positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>On the real clock.</summary>
    public double PressTime { get; internal set; }

    /// <summary>2 for the second of two quick clicks, and so on.</summary>
    public int ClickCount { get; internal set; }

    /// <summary>
    /// A handler that sets it when pressed starts a drag without a first distance: no begin is told, and the end comes
    /// with the release, moved or not.
    /// </summary>
    public bool Dragging { get; set; }

    /// <summary>It ends without a release. What the player was about to do is taken back.</summary>
    public bool IsCanceled { get; internal set; }

    /// <summary>The topmost thing below the finger now, found before the handlers are called.</summary>
    public Hit? Hit { get; internal set; }

    /// <summary>The camera that showed what was pressed; none for an overlay.</summary>
    public Camera? PressCamera { get; internal set; }

    /// <summary>Will be told of the release.</summary>
    public SceneObject? Pressed
    {
        get => field.OrNull();
        internal set;
    }

    /// <summary>Is told of drags.</summary>
    public SceneObject? Dragged
    {
        get => field.OrNull();
        internal set;
    }

    /// <summary>
    /// Will be told of the click if the release finds it again. A handler that does nothing with it sets none before, so that
    /// the click counts as one in vain.
    /// </summary>
    public SceneObject? Clicked
    {
        get => field.OrNull();
        set;
    }
}
