using System.Numerics;
using Lightbox;

namespace Lexaloo.Common.Scenes;

public static class RectTransformUtils
{
    /// <summary>Lays a box under its parent as another one lies under its own.</summary>
    public static void CopyRectTransform(Box? src, Box? dst)
    {
        if (src is not null && dst is not null)
            new RectTransformProperties(src).CopyToRectTransform(dst);
    }

    /// <summary>The part of the screen where the camera shows the box, with its upper left corner counted from the top.</summary>
    /// <param name="camera">None for a box on an overlay, which lies on the screen itself.</param>
    public static Area GetScreenPositionFromRect(Box rect, Camera? camera)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.Corners(corners);
        if (camera is not null)
        {
            foreach (ref var corner in corners)
                corner = camera.ToScreen(corner);
        }
        var (lowerLeft, upperLeft, upperRight) = (corners[0], corners[1], corners[2]);
        return new Area(
            upperLeft.X,
            Display.Height - upperLeft.Y,
            upperRight.X - lowerLeft.X,
            upperRight.Y - lowerLeft.Y
        );
    }

    /// <summary>The box in the world, as if it stood upright.</summary>
    public static Area GetWorldSpaceRect(Box rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.Corners(corners);
        return Area.Between(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
    }
}
