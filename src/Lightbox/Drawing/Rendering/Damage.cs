/*
 * Gathers changed rectangles until Clear and keeps at most eight, none of which overlap or touch.
 * Add merges a new one with all that it reaches. When there are too many, JoinCheapest gives up
 * the fewest unchanged pixels.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lightbox;

/// <summary>The pixels that have to be painted again: a few rectangles that don't overlap.</summary>
internal sealed class Damage
{
    private const int Most = 8;

    private readonly List<SKRectI> _areas = new(Most + 1);

    public ReadOnlySpan<SKRectI> Areas => CollectionsMarshal.AsSpan(_areas);

    public bool IsEmpty => _areas.Count == 0;

    public void Clear() => _areas.Clear();

    public void Add(SKRectI area)
    {
        if (area.Width <= 0 || area.Height <= 0)
            return;
        // An area that grows may reach another.
        for (var i = 0; i < _areas.Count; i++)
        {
            if (!Touch(_areas[i], area))
                continue;
            area = SKRectI.Union(_areas[i], area);
            _areas.RemoveAt(i);
            // Starts over, since the larger area may now touch one that was passed before.
            i = -1;
        }
        _areas.Add(area);
        if (_areas.Count > Most)
            JoinCheapest();
    }

    private static bool Touch(SKRectI a, SKRectI b) =>
        a.Left <= b.Right && b.Left <= a.Right && a.Top <= b.Bottom && b.Top <= a.Bottom;

    private void JoinCheapest()
    {
        var (first, second, least) = (0, 1, long.MaxValue);
        for (var i = 0; i < _areas.Count; i++)
        {
            for (var j = i + 1; j < _areas.Count; j++)
            {
                // Two squares of 10 by 10 that lie 5 apart side by side waste 250 - 200 = 50
                // pixels.
                var waste = Size(SKRectI.Union(_areas[i], _areas[j])) - Size(_areas[i]) - Size(_areas[j]);
                if (waste < least)
                    (first, second, least) = (i, j, waste);
            }
        }
        var joined = SKRectI.Union(_areas[first], _areas[second]);
        // The second index is the higher one: removing it first leaves the other valid.
        _areas.RemoveAt(second);
        _areas.RemoveAt(first);
        // The joined area may touch others, so it goes through the merging again.
        Add(joined);
    }

    private static long Size(SKRectI area) => (long)area.Width * area.Height;
}
