using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a camera fill the part of the screen where another one shows a box.</summary>
public sealed class RectToCameraViewport : Component, ILateStep
{
    [Set, RequireField]
    public Box? ViewportRect { get; set; }

    /// <summary>Shows the box.</summary>
    [Set]
    public Camera? ParentCamera { get; set; }

    [Set]
    public Camera? DestCamera { get; set; }

    /// <summary>The camera stands before the box and shows just that.</summary>
    [Set]
    public bool SetCameraPosition { get; set; }

    void ILateStep.LateStep()
    {
        DestCamera ??= Object.Get<Camera>();
        if (ViewportRect.OrNull() is not { } box || DestCamera.OrNull() is not { } camera)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        box.Corners(corners);
        if (ParentCamera.OrNull() is { } parent)
        {
            var lower = parent.ToViewport(parent.ToScreen(corners[0]));
            var upper = parent.ToViewport(parent.ToScreen(corners[2]));
            camera.Viewport = Area.Between(new(lower.X, lower.Y), new(upper.X, upper.Y));
        }
        if (!SetCameraPosition)
            return;
        camera.HalfHeight = (corners[1].Y - corners[0].Y) / 2;
        var middle = (corners[0] + corners[2]) / 2;
        camera.Place.Position = middle with { Z = camera.Place.Position.Z };
    }
}
