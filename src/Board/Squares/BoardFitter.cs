namespace Lexaloo.Board;

/// <summary>Makes the board as large as the screen has room for. What stands below it gets the rest.</summary>
public sealed class BoardFitter : Component
{
    private const float Margin = 4;
    private const float InfoMargin = 12;

    /// <summary>For the rack, and what can be done. On a tablet both stand in one row.</summary>
    private const float LeastBelow = 292;
    private const float LeastBelowOnTablet = 170;

    private const float WidestRow = 818;
    private const float UsualRow = 752;
    private const float RowMargin = 8;

    /// <summary>How wide each is on a tablet, and how far it stands from the next; less beside the dictionary.</summary>
    private static readonly (float Tool, float Step, float Main) Wide = (68, 75, 218);
    private static readonly (float Tool, float Step, float Main) Usual = (57, 64, 185);
    private static readonly (float Tool, float Step, float Main) Narrow = (60, 65, 126);

    /// <summary>Between the helpers and the rack on a phone.</summary>
    private const float HelperGap = 6;

    /// <summary>With their names, and without.</summary>
    private const float LeastHelperHeight = 46;
    private const float PlainHelperHeight = 33;

    [Set]
    public float Smallest { get; set; } = 367;

    /// <summary>Above the board.</summary>
    [Set]
    public float HeaderHeight { get; set; } = 70;

    /// <summary>The board, and what lies on it.</summary>
    [Set, RequireField]
    public Box[] Squares { get; set; } = [];

    [Set, RequireField]
    public Box[] Lower { get; set; } = [];

    /// <summary>Ends where the squares do.</summary>
    [Set, RequireField]
    public Box? Info { get; set; }

    /// <summary>The places, on a tablet, of the rows above and below the board.</summary>
    [Set]
    public Box[] TabletRows { get; set; } = [];

    /// <summary>Stand left of the rack there.</summary>
    [Set]
    public Box[] TabletTools { get; set; } = [];

    /// <summary>One of them is left out where they have little room. The menu has it too.</summary>
    [Set, RequireField]
    public Box? SpareTool { get; set; }

    /// <summary>Stand right of it.</summary>
    [Set]
    public Box[] TabletMains { get; set; } = [];

    /// <summary>Fill the place that there is for them above the rack, or on a tablet below it.</summary>
    [Set, RequireField]
    public Box? Helpers { get; set; }

    [Set, RequireField]
    public Box? Rack { get; set; }

    protected override void OnCreated()
    {
        Display.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Display.Resized -= Fit;

    protected override void OnBoxChanged() => Fit();

    private void Fit()
    {
        var room = Box!.Area.Size;
        var below = Display.IsTablet ? LeastBelowOnTablet : LeastBelow;
        var side = Math.Max(Math.Min(room.X - 2 * Margin, room.Y - HeaderHeight - below), Smallest);
        // A high tablet has some left.
        var top = HeaderHeight + (Display.IsTablet ? Math.Max(room.Y - HeaderHeight - side - below, 0) / 2 : 0);
        foreach (var square in Squares)
            (square.SizeDelta, square.AnchoredPosition) = (new(side), new(0, -top));
        var aside = (room.X - side) / 2 + InfoMargin;
        Info!.OffsetMin = Info.OffsetMin with { X = aside };
        Info.OffsetMax = Info.OffsetMax with { X = -aside };
        foreach (var lower in Lower)
            lower.OffsetMax = lower.OffsetMax with { Y = -top - side };
        FitHelpers();
        FitRows(Math.Min(room.X - 2 * RowMargin, WidestRow));
    }

    private void FitHelpers()
    {
        var place = Helpers!.Object.Parent!.Box!;
        var most = place.Area.Height;
        var room = TopOf(place) - TopOf(Rack!) - HelperGap;
        var height =
            Display.IsTablet ? most
            : room < LeastHelperHeight ? PlainHelperHeight
            : Math.Min(most, room);
        // The helpers may have slid away, so where they are stays.
        Helpers.SizeDelta = Helpers.SizeDelta with { Y = height - most };
    }

    private static float TopOf(Box box) => box.LocalPosition.Y + box.Area.Top;

    private void FitRows(float width)
    {
        foreach (var row in TabletRows)
            row.SizeDelta = row.SizeDelta with { X = width };
        var isNarrow = Display.IsTablet && width < UsualRow;
        var (tool, step, main) =
            isNarrow ? Narrow
            : width < WidestRow ? Usual
            : Wide;
        SpareTool!.Object.Active = !isNarrow;
        var spare = isNarrow ? SpareTool.Object.Get<RectTransformOverrideController>()?.TabletRect : null;
        var tools = TabletTools.Where(place => place != spare);
        foreach (var (index, place) in tools.Index())
            (place.SizeDelta, place.AnchoredPosition) = (place.SizeDelta with { X = tool }, new(index * step, 0));
        foreach (var place in TabletMains)
            place.SizeDelta = place.SizeDelta with { X = main };
    }
}
