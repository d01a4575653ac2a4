using System.Numerics;

namespace Lightbox;

/// <summary>Keeps its object's box in one proportion.</summary>
public class AspectFitter : LayoutComponent, IArranger
{
    [Set]
    public AspectMode Mode
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Width by height.</summary>
    [Set]
    public float Ratio
    {
        get;
        set
        {
            if (value > 0)
                Change(ref field, value);
        }
    } = 1;

    public void Arrange(int axis)
    {
        var box = Box!;
        switch (Mode)
        {
            case AspectMode.WidthControlsHeight when axis == 1:
                box.SetSize(1, box.Area.Width / Ratio);
                break;
            case AspectMode.HeightControlsWidth when axis == 0:
                box.SetSize(0, box.Area.Height * Ratio);
                break;
            case AspectMode.FitInParent or AspectMode.CoverParent when Object.Parent?.Box is { } above:
                SizeWithin(box, above.Area.Size);
                break;
        }
    }

    protected override void OnBoxChanged() => MarkLayout();

    // Stretched over the box above, so that it is told when that one changes.
    private void SizeWithin(Box box, Vector2 room)
    {
        var isWide = room.X > room.Y * Ratio;
        var size =
            isWide == (Mode == AspectMode.FitInParent)
                ? new Vector2(room.Y * Ratio, room.Y)
                : new Vector2(room.X, room.X / Ratio);
        (box.AnchorMin, box.AnchorMax) = (Vector2.Zero, Vector2.One);
        box.SizeDelta = size - room;
        box.AnchoredPosition = Vector2.Zero;
    }
}
