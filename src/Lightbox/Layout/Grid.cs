using System.Numerics;

namespace Lightbox;

/// <summary>Places its children in cells of one size, line by line from the top left.</summary>
public class Grid : LayoutGroup
{
    [Set]
    public Vector2 CellSize
    {
        get;
        set => Change(ref field, value);
    } = new(100);

    [Set]
    public Vector2 Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>How many cells a line has; 0 for as many as fit.</summary>
    [Set]
    public int Columns
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Cells grow wider where a line has room left.</summary>
    [Set]
    public bool FillsLines
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A last line that isn't full is aligned by itself, instead of going on from the others' start.</summary>
    [Set]
    public bool AlignsLastLine
    {
        get;
        set => Change(ref field, value);
    }

    public override Measure Measure(int axis)
    {
        using var children = new Borrowed<SceneObject>();
        GatherChildren(children.List);
        var columns = ColumnsFor(children.List.Count);
        var least = axis == 0 && Columns == 0 ? 1 : columns;
        var lines = axis == 0 ? columns : LinesFor(children.List.Count, columns);
        var padding = PaddingAlong(axis);
        return new(padding + LengthOf(axis == 0 ? least : lines, axis), padding + LengthOf(lines, axis), 0);
    }

    protected override void Arrange(int axis, List<SceneObject> children)
    {
        var columns = ColumnsFor(children.Count);
        var length = LengthOf(axis == 0 ? columns : LinesFor(children.Count, columns), axis);
        var left = FillsLines && axis == 0 ? MathF.Max(Box!.Area.Width - PaddingAlong(0) - length, 0) : 0;
        var size = CellSize[axis] + left / columns;
        var start = StartOf(length + left, axis);
        var step = size + Spacing[axis];
        var inLastLine = children.Count % columns;
        for (var i = 0; i < children.Count; i++)
        {
            if (axis == 0 && AlignsLastLine && i == children.Count - inLastLine)
                start = StartOf(LengthOf(inLastLine, axis), axis);
            Put(children[i], axis, start + step * (axis == 0 ? i % columns : i / columns), size);
        }
    }

    private int ColumnsFor(int count)
    {
        if (Columns > 0)
            return Columns;
        var room = Box!.Area.Width - PaddingAlong(0) + Spacing.X;
        // A little more, so that what fits exactly isn't lost to rounding.
        var fitting = (int)((room + 0.001f) / MathF.Max(CellSize.X + Spacing.X, 0.001f));
        return Math.Clamp(fitting, 1, Math.Max(count, 1));
    }

    private static int LinesFor(int count, int columns) => (count + columns - 1) / columns;

    private float LengthOf(int cells, int axis) =>
        cells == 0 ? 0 : cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis];
}
