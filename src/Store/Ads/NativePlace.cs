using System.Numerics;

namespace Lexaloo.Store;

/// <summary>Where something lies for a device that draws ads of its own. It counts its own pixels, from the upper left.</summary>
internal readonly record struct NativePlace(int X, int Y, int Width, int Height)
{
    public static NativePlace Of(SceneObject item)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        item.Box!.Corners(corners);
        var camera = item.Above<Canvas>()?.Root.Camera;
        var (from, to) = (ToScreen(corners[1]), ToScreen(corners[3]));
        var scale = (float)Display.NativeWidth / Display.Width;
        return new(
            (int)(from.X * scale),
            (int)((Display.Height - from.Y) * scale),
            (int)((to.X - from.X) * scale),
            (int)((from.Y - to.Y) * scale)
        );

        Vector3 ToScreen(Vector3 corner) => camera?.ToScreen(corner) ?? corner;
    }
}
