using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes its picture as large as covers a box, in the picture's own proportions.</summary>
public sealed class RectToFullScreenImage : Component, ILateStep
{
    [Set, RequireField]
    public Box? ViewportRect { get; set; }

    void ILateStep.LateStep()
    {
        if (
            ViewportRect.OrNull() is not { Area.Size: var room }
            || Object.Get<Picture>()?.Sprite is not { Size: var size }
        )
            return;
        var wanted = size * MathF.Max(room.X / size.X, room.Y / size.Y);
        if (Vector2.DistanceSquared(wanted, Box!.Area.Size) < 1e-6f)
            return;
        Box.SetSize(0, wanted.X);
        Box.SetSize(1, wanted.Y);
    }
}
