/*
 * Works out where each entry stands and how long the contents are: LayOut walks the entries and
 * stores one rectangle per index. Lengths come from ExpectedSizeOf, which asks the template or its
 * size provider and gives zero for removed entries. StartOf, EndOf and GetItemRect read the list
 * directly, so EnsureItemPositions or LayOut must have run before. LayOut itself needs ScrollRect
 * and ItemParent, which InitWithDelegate sets up.
 */
using System.Numerics;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Where each entry is: rectangles counted from the upper left corner of the contents. Along the axis, both ways of
/// scrolling count from the start.
/// </summary>
public partial class ScrollPoolDriver
{
    private readonly List<Area> _rects = [];
    /// <summary>
    /// Indexes hidden by RemoveItemByIndex. They keep a rectangle, so the other indexes stay valid
    /// until a redraw clears the set.
    /// </summary>
    private readonly HashSet<int> _removedItems = [];
    private readonly Dictionary<SceneObject, PrefabDefinition> _prefabDefinitions = [];
    private float _longest;

    public float TotalContentSize { get; private set; }

    public bool IsGridLayout() => ItemsPerLine > 1;

    public Area GetItemRect(int index) => _rects[index];

    public IReadOnlyList<Area> GetPageLocations()
    {
        EnsureItemPositions();
        return _rects;
    }

    private protected float StartOf(int index) => Axis == 1 ? -_rects[index].Top : _rects[index].X;

    private float EndOf(int index) => Axis == 1 ? -_rects[index].Y : _rects[index].Right;

    private void EnsureItemPositions()
    {
        if (_rects.Count < Length)
            LayOut();
    }

    private void LayOut()
    {
        var count = Length;
        _rects.Clear();
        _rects.EnsureCapacity(count);
        _longest = 0;
        var gaps = Spacing * (ItemsPerLine - 1);
        var across = ItemParent!.Area.Size[1 - Axis];
        // With 400 across, 3 cells of 100 and gaps of 10, SidePadding becomes (400 - 300 - 20) / 2
        // = 40, and the width below comes out at the first entry's own 100.
        if (count > 0 && ItemPlacementBehavior == ItemPlacementBehavior.AdaptivePadding)
            SidePadding = (across - ExpectedSizeOf(0)[1 - Axis] * ItemsPerLine - gaps) / 2;
        var width = (across - 2 * SidePadding - gaps) / ItemsPerLine;

        var at = BeforePadding + CenteringPadding(count);
        var (place, line) = (0, 0f);
        for (var index = 0; index < count; index++)
        {
            var length = ExpectedSizeOf(index)[Axis];
            var side = SidePadding + place * (width + Spacing);
            // Y grows upwards and is the lower edge: an entry of length 50 at 10 gets Y -60 and
            // Top -10.
            _rects.Add(Axis == 1 ? new(side, -at - length, width, length) : new(at, -side - width, length, width));
            _longest = Math.Max(_longest, length);
            // A removed entry has length 0 and takes no place in the line, so the next one moves
            // up into it.
            if (_removedItems.Contains(index))
                continue;
            line = Math.Max(line, length);
            if (++place < ItemsPerLine && index < count - 1)
                continue;
            // Spacing follows the last line too: two lines of 50, Spacing 5 and paddings of 10
            // make 130.
            at += line + Spacing;
            (place, line) = (0, 0);
        }
        TotalContentSize = at + AfterPadding;
        // Contents of 300 in a view of 500 leave 200 free: the rectangles sink by that, and the
        // total becomes 500.
        if (FollowsEnd && ScrollRect!.ViewportSize - TotalContentSize is > 0 and var free)
            MoveToEnd(free);
        ScrollRect!.SetContentSize(TotalContentSize);
    }

    private void MoveToEnd(float free)
    {
        for (var index = 0; index < _rects.Count; index++)
            _rects[index] = _rects[index] with { Y = _rects[index].Y - free };
        TotalContentSize += free;
    }

    // What a short row that runs across leaves free stands at both sides.
    private float CenteringPadding(int count)
    {
        if (!CenterContentForUndersizedWidth || Axis == 1 || count == 0)
            return 0;
        var needed = BeforePadding + AfterPadding;
        for (var index = 0; index < count; index++)
            needed += ExpectedSizeOf(index).X + Spacing;
        return Math.Max(0, (ScrollRect!.ViewportSize - needed) / 2);
    }

    private Vector2 ExpectedSizeOf(int index)
    {
        var dataIndex = DataIndexOf(index);
        if (_removedItems.Contains(index))
            return default;
        if (TemplateAt(dataIndex) is not { } template)
        {
            Log<ScrollPoolDriver>.Error("Null prefab found at index {0}", dataIndex);
            return default;
        }
        // Box size and provider are looked up once per template, but the provider is asked for
        // each entry, so lengths may differ.
        if (!_prefabDefinitions.TryGetValue(template, out var known))
        {
            known = new(template.Box?.Area.Size ?? default, template.Get<IScrollPoolElementSizeProvider>());
            _prefabDefinitions[template] = known;
        }
        return known.SizeProvider?.GetExpectedSize(this, known.Size, dataIndex) ?? known.Size;
    }

    private SceneObject? TemplateAt(int dataIndex) =>
        _multiCell is null
            ? (_poolHelper as IPooledPrefabAccessor)?.GetPooledPrefab()
            : _multiCell.GetPrefabAtIndex(dataIndex);

    private readonly record struct PrefabDefinition(Vector2 Size, IScrollPoolElementSizeProvider? SizeProvider);
}
