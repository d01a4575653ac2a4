/*
 * Lays out a list of items as a grid of equal cells, each as large as the pool's template.
 * AddObjects replaces what was shown: it returns the old cells, has Divide settle columns and
 * rows, sets the height, then takes, places and fills one cell per item. PlaceOf turns an index
 * into a position from the same columns and rows, so both must come from one call of Divide.
 */
using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a few things in rows and columns, with cells from a pool, and is as high as they need.</summary>
public sealed class RecyclableGridLayout : Component
{
    private readonly List<PoolObject> _cells = [];

    [Set, RequireField]
    public SimplePoolHelper? ObjectPool { get; set; }

    [Set]
    public Edges Padding { get; set; }

    /// <summary>Between columns, and between rows.</summary>
    [Set]
    public Vector2 Spacing { get; set; }

    [Set]
    public StartCorners StartCorner { get; set; }

    [Set]
    public ChildAlignments ChildAlignments { get; set; }

    [Set]
    public Constrains Constrains { get; set; }

    /// <summary>How many columns or rows.</summary>
    [Set]
    public int ConstrainCount { get; set; } = 1;

    /// <param name="initialize">Fills the cell for one of them, whose place it gets too.</param>
    public void AddObjects(IReadOnlyList<object?> items, Action<SceneObject, object?, int> initialize)
    {
        // Cells destroyed in the meantime are skipped and only dropped from the list.
        foreach (var cell in _cells.Where(static cell => cell.IsAlive()))
            cell.ReturnObjectToPool();
        _cells.Clear();
        // Without a template that has a box there is no cell size to reckon with; the old cells
        // are gone by now and the height stays as it was.
        if (ObjectPool?.GetPooledPrefab() is not { Box: { } template } prefab)
            return;
        var size = template.Area.Size;
        var (columns, rows) = Divide(items.Count, size.X);
        // Three rows of 40 with Spacing 10 need 3 * 50 - 10 = 140. Without rows the term would be
        // -10, hence the lower bound of 0.
        SetHeight(Padding.Top + Padding.Bottom + Math.Max(0, rows * (size.Y + Spacing.Y) - Spacing.Y));
        ObjectPool.SetParent(Object);
        for (var index = 0; index < items.Count; index++)
        {
            if (ObjectPool.GetObject(prefab) is not { Box: { } box } cell)
                return;
            _cells.Add(cell);
            cell.Name = CellNames.Of(prefab, index);
            UILayoutUtilities.CenterOnPosition(box, PlaceOf(index, columns, rows, size));
            initialize(cell.Object, items[index], index);
        }
    }

    private float Width => Object.Get<LayoutElement>()?.PreferredWidth ?? Box!.Area.Width;

    private (int Columns, int Rows) Divide(int count, float cellWidth)
    {
        // One more Spacing is added because n columns have only n - 1 gaps: 320 of room, cells of
        // 100 and gaps of 10 give 330 / 110 = 3 columns.
        var room = Width - Padding.Left - Padding.Right + Spacing.X;
        var (columns, rows) = Constrains switch
        {
            Constrains.FixedColumnNumber => (ConstrainCount, 0),
            Constrains.FixedRowsNumber => (0, ConstrainCount),
            _ => ((int)(room / (cellWidth + Spacing.X)), 0),
        };
        // Reached when a cell is wider than the room, or ConstrainCount is below 1. One column
        // keeps Lines from dividing by zero.
        if (columns < 1 && rows < 1)
        {
            Log<RecyclableGridLayout>.Error("Number of columns on RecyclableGridLayout is invalid");
            columns = 1;
        }
        return rows < 1 ? (columns, Lines(count, columns)) : (Math.Max(1, Lines(count, rows)), rows);
    }

    /// <summary>
    /// Rounds up: 7 items at 3 per line make 9 / 3 = 3 lines, and no items make none.
    /// </summary>
    private static int Lines(int count, int perLine) => (count + perLine - 1) / perLine;

    private void SetHeight(float height)
    {
        if (Object.Get<LayoutElement>() is { } element)
            element.PreferredHeight = height;
        else
            Box!.SetSize(1, height);
    }

    // The middle of a cell, from the upper left corner.
    private Vector2 PlaceOf(int index, int columns, int rows, Vector2 size)
    {
        var (line, place) = Math.DivRem(index, columns);
        if (StartCorner is StartCorners.LowerLeft or StartCorners.LowerRight)
            line = rows - 1 - line;
        if (StartCorner is StartCorners.UpperRight or StartCorners.LowerRight)
            place = columns - 1 - place;
        // Relies on the order of ChildAlignments, three to a row: LowerCenter is 7, which gives
        // vertical 2 and horizontal 1.
        var (vertical, horizontal) = Math.DivRem((int)ChildAlignments, 3);
        if (vertical == 2)
            line = rows - 1 - line;
        var step = size + Spacing;
        // Place 0 is at the left edge, or at the right edge for 2. In the middle, 3 columns stand
        // -1, 0 and 1 steps from the centre, and 2 columns -0.5 and 0.5.
        var x = horizontal switch
        {
            0 => Padding.Left + size.X / 2 + place * step.X,
            2 => Width - Padding.Right - size.X / 2 - place * step.X,
            _ => (Width + Padding.Left - Padding.Right) / 2 + (place - (columns - 1) / 2f) * step.X,
        };
        return new(x, -Padding.Top - size.Y / 2 - line * step.Y);
    }
}
