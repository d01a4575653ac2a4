using System.Numerics;

namespace Lightbox;

/// <summary>
/// A placement with a rectangle. The anchors are shares of the rectangle above (0, 0 its lower left corner); the size
/// is that of the anchored part plus <see cref="SizeDelta"/>.
/// </summary>
public sealed class Box : Placement
{
    private Area _area;

    // What a layout found before it gave another size; no number where nobody did.
    private Vector2 _given = new(float.NaN);

    [Set]
    public Vector2 AnchorMin
    {
        get;
        set => Change(ref field, value);
    } = new(0.5f);

    [Set]
    public Vector2 AnchorMax
    {
        get;
        set => Change(ref field, value);
    } = new(0.5f);

    [Set]
    public Vector2 Pivot
    {
        get;
        set => Change(ref field, value);
    } = new(0.5f);

    /// <summary>From the pivot's place within the anchors to the pivot.</summary>
    [Set]
    public Vector2 AnchoredPosition
    {
        get => new(Offset.X, Offset.Y);
        set => Change(ref Offset, new(value, Offset.Z));
    }

    [Set]
    public Vector2 SizeDelta
    {
        get => Screen?.Size ?? field;
        set
        {
            for (var axis = 0; axis < 2; axis++)
            {
                if (field[axis] != value[axis])
                    _given[axis] = float.NaN;
            }
            if (Change(ref field, value))
                LayoutPass.Mark(this);
        }
    } = new(100);

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The rectangle in the object's own space, whose origin is the pivot.</summary>
    public Area Area
    {
        get
        {
            Refresh();
            return _area;
        }
    }

    internal bool WaitsForLayout { get; set; }

    private protected override Vector2 Origin
    {
        get
        {
            var above = AreaAbove;
            return above.Corner + above.Size * Vector2.Lerp(AnchorMin, AnchorMax, Pivot);
        }
    }

    /// <summary>The canvas that gives this box the size of its view.</summary>
    private Canvas? Screen => Object?.Canvas is { FillsView: true } canvas ? canvas : null;

    private Area AreaAbove => Object.Parent?.Box?.Area ?? default;

    /// <summary>Gives the whole rectangle this width (axis 0) or height (axis 1); anchors and pivot stay.</summary>
    public void SetSize(int axis, float size)
    {
        _given[axis] = float.NaN;
        var delta = SizeDelta;
        delta[axis] = size - AreaAbove.Size[axis] * (AnchorMax[axis] - AnchorMin[axis]);
        SizeDelta = delta;
    }

    /// <summary>Anchors it to an edge of the rectangle above, that far inside and that wide or high.</summary>
    public void Dock(Edge edge, float inset, float size)
    {
        var axis = edge is Edge.Left or Edge.Right ? 0 : 1;
        var atEnd = edge is Edge.Right or Edge.Top;
        var (min, max, delta, position) = (AnchorMin, AnchorMax, SizeDelta, AnchoredPosition);
        min[axis] = max[axis] = atEnd ? 1 : 0;
        delta[axis] = size;
        position[axis] = atEnd ? -inset - size * (1 - Pivot[axis]) : inset + size * Pivot[axis];
        (AnchorMin, AnchorMax, SizeDelta, AnchoredPosition) = (min, max, delta, position);
    }

    /// <summary>The width or height that template or code gave, whatever a layout made of it.</summary>
    internal float GivenSize(int axis) => float.IsNaN(_given[axis]) ? Area.Size[axis] : _given[axis];

    /// <summary>Docks it as a layout does, which remembers the size that it had been given.</summary>
    internal void Arrange(Edge edge, float inset, float size)
    {
        var axis = edge is Edge.Left or Edge.Right ? 0 : 1;
        var given = GivenSize(axis);
        Dock(edge, inset, size);
        _given[axis] = given;
    }

    /// <summary>In the world: lower left, upper left, upper right, lower right.</summary>
    public void Corners(Span<Vector3> four)
    {
        var area = Area;
        four[0] = ToWorld(new(area.X, area.Y, 0));
        four[1] = ToWorld(new(area.X, area.Top, 0));
        four[2] = ToWorld(new(area.Right, area.Top, 0));
        four[3] = ToWorld(new(area.Right, area.Y, 0));
    }

    /// <summary>
    /// The point of this box that a camera, or none for an overlay, shows at a point of the screen; none when the box is
    /// seen from its edge.
    /// </summary>
    public bool TryLocalPoint(Vector2 screen, Camera? camera, out Vector2 local)
    {
        var isSeen = Matrix3x2.Invert(Composition.ToScreen(Object, camera).Flatten(), out var toLocal);
        local = isSeen ? Vector2.Transform(screen, toLocal) : default;
        return isSeen;
    }

    /// <summary>The left and lower edges belong to the box, the right and upper ones don't.</summary>
    public bool Contains(Vector2 screen, Camera? camera) =>
        TryLocalPoint(screen, camera, out var local) && Area.Contains(local);

    internal override void TakeFrom(Placement other)
    {
        base.TakeFrom(other);
        var box = (Box)other;
        (AnchorMin, AnchorMax, Pivot, SizeDelta) = (box.AnchorMin, box.AnchorMax, box.Pivot, box.SizeDelta);
        _given = box._given;
    }

    private protected override void Measure()
    {
        var screen = Screen;
        var size = screen?.Size ?? AreaAbove.Size * (AnchorMax - AnchorMin) + SizeDelta;
        _area = new(-(screen is null ? Pivot : new(0.5f)) * size, size);
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = Vector2.Lerp(min, max, Pivot);
    }
}
