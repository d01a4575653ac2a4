using System.Numerics;
using Lightbox;

namespace Lexaloo.Common.Scenes;

/// <summary>Finds places on a canvas, counted from its middle.</summary>
public static class CanvasUtils
{
    public static Vector2 ScreenToCanvasPosition(Canvas canvas, Vector2 screenPosition) =>
        ViewportToCanvasPosition(canvas, screenPosition / new Vector2(Display.Width, Display.Height));

    /// <param name="viewportPosition">In shares of the screen, from its lower left corner.</param>
    public static Vector2 ViewportToCanvasPosition(Canvas canvas, Vector2 viewportPosition) =>
        (viewportPosition - new Vector2(0.5f)) * (canvas.Box?.SizeDelta ?? default);
}
