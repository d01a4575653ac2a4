using System.Numerics;
using System.Runtime.CompilerServices;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes cells as high as their texts, with the paddings around them.</summary>
public sealed class VerticalContentFitterSizeProvider : Component, IScrollPoolElementSizeProvider
{
    /// <summary>By text, since a long list is measured again with each entry that comes.</summary>
    private readonly ConditionalWeakTable<string, Measured> _known = [];

    /// <summary>The cell's own, which measures.</summary>
    [Set, RequireField]
    public TextGraphic? TextComponent { get; set; }

    /// <summary>Around the text.</summary>
    [Set]
    public LinearGroup[] LayoutGroups { get; set; } = [];

    /// <summary>Where lines end at the latest; 0 for the list's width.</summary>
    [Set]
    public float MaxWidth { get; set; }

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index)
    {
        if (scrollPoolDriver.GetCellData(index) is not IFittedEntry entry)
            return expectedSize;
        var width = scrollPoolDriver.ItemParent!.Area.Width - 2 * scrollPoolDriver.SidePadding;
        if (MaxWidth > 0)
            width = Math.Min(width, MaxWidth);
        width -= LayoutGroups.Sum(static group => group.Padding.Left + group.Padding.Right);
        var paddings = LayoutGroups.Sum(static group => group.Padding.Top + group.Padding.Bottom);
        return expectedSize with { Y = HeightOf(entry.FittedText, width) + paddings + entry.SpaceAfter };
    }

    private float HeightOf(string text, float width)
    {
        var measured = _known.GetOrCreateValue(text);
        if (measured.Width != width)
            (measured.Width, measured.Height) = (width, TextComponent!.PreferredSize(text, width).Y);
        return measured.Height;
    }

    private sealed class Measured
    {
        public float Width { get; set; }
        public float Height { get; set; }
    }
}
