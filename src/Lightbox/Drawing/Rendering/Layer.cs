using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// What one surface shows, from the lowest to the topmost. Each frame lists it anew; the difference to the list before
/// is what has to be painted.
/// </summary>
internal sealed class Layer
{
    public const int NoClip = 0;

    private List<DrawItem> _items = [];
    private List<DrawItem> _before = [];
    private readonly List<DrawItem> _near = [];
    private readonly List<DrawClip> _clips = [];
    private int _furthest;

    public Damage Damage { get; } = new();

    /// <summary>Something was listed at a new size: when it stays, it has to be painted once more, and sharp.</summary>
    public bool IsRough { get; private set; }

    public SKRectI Bounds { get; private set; }

    public void Begin(SKRectI limits)
    {
        (_items, _before) = (_before, _items);
        _items.Clear();
        _near.Clear();
        _clips.Clear();
        _clips.Add(new(-1, default, Matrix3x2.Identity, limits));
        _furthest = -1;
        Damage.Clear();
        IsRough = false;
        Bounds = SKRectI.Empty;
    }

    /// <summary>Forgets what was shown: all of it will be painted anew.</summary>
    public void Reset() => _items.Clear();

    public int AddClip(Area area, in Matrix3x2 toPixels, int outer)
    {
        _clips.Add(
            new(outer, area, toPixels, SKRectI.Intersect(PixelAreas.Around(area, toPixels), _clips[outer].Bounds))
        );
        return _clips.Count - 1;
    }

    /// <summary>How much shows within a clip at the most.</summary>
    public Vector2 SizeOf(int clip) => new(_clips[clip].Bounds.Width, _clips[clip].Bounds.Height);

    /// <summary>Some of an area lies within a clip.</summary>
    public bool CanShow(Area area, in Matrix3x2 toPixels, int clip) => Within(area, toPixels, clip).HasPixels();

    /// <param name="area">All that it can reach, in its own space.</param>
    public void Add(IDrawn what, Area area, in Matrix3x2 toPixels, float alpha, int clip)
    {
        var bounds = Within(area, toPixels, clip);
        var item = new DrawItem
        {
            What = what,
            Version = what.Version,
            Area = area,
            ToPixels = toPixels,
            Alpha = alpha,
            Clip = clip,
            Bounds = bounds,
        };
        if (!bounds.HasPixels())
        {
            // Small drawings are stretched, as those of buttons, or quickly made.
            if (what is Picture { Cost: 0, MainTexture: { IsDrawing: true, Width: >= 100 } } && IsNear(item))
                _near.Add(item);
            return;
        }
        Compare(ref item);
        what.LastIndex = _items.Count;
        _items.Add(item);
        IsRough |= item.Rough;
        Bounds = Bounds.IsEmpty ? bounds : SKRectI.Union(Bounds, bounds);
    }

    public void End()
    {
        foreach (ref var gone in CollectionsMarshal.AsSpan(_before))
        {
            if (!gone.Kept)
                Damage.Add(gone.Bounds);
        }
    }

    /// <summary>Paints the damaged areas of a surface whose upper left pixel is <paramref name="origin"/>.</summary>
    public void Paint(SKCanvas canvas, SKPointI origin, Painter painter, SKColor ground)
    {
        var toSurface = Matrix3x2.CreateTranslation(-origin.X, -origin.Y);
        foreach (var area in Damage.Areas)
        {
            var saved = canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRect(area.Moved(-origin.X, -origin.Y));
            var items = CollectionsMarshal.AsSpan(_items);
            var first = LowestSeen(items, area);
            if (first < 0)
                canvas.Clear(ground);
            foreach (ref var item in items[Math.Max(first, 0)..])
            {
                if (item.Bounds.IntersectsWith(area))
                    Paint(canvas, item, toSurface, painter);
            }
            canvas.RestoreToCount(saved);
        }
        painter.IsPreparing = true;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(_near))
            Paint(canvas, item, toSurface, painter);
        painter.IsPreparing = false;
    }

    /// <summary>It may come into sight soon, and would take long then.</summary>
    private bool IsNear(in DrawItem item)
    {
        var bounds = PixelAreas.Around(item.Area, item.ToPixels);
        var seen = _clips[item.Clip].Bounds;
        seen.Inflate(seen.Width / 2, seen.Height / 2);
        return (long)bounds.Width * bounds.Height >= Raster.LargePixels && bounds.IntersectsWith(seen);
    }

    private void Paint(SKCanvas canvas, in DrawItem item, in Matrix3x2 toSurface, Painter painter)
    {
        var saved = canvas.Save();
        for (var clip = item.Clip; clip != NoClip; clip = _clips[clip].Outer)
            Apply(canvas, _clips[clip], toSurface);
        painter.Begin(canvas, item.ToPixels * toSurface, item.Alpha, item.Rough);
        try
        {
            item.What.Draw(painter);
        }
        catch (Exception error)
        {
            // All others still show.
            HostLog.Exception(error, item.What as StageItem);
        }
        canvas.RestoreToCount(saved);
    }

    private SKRectI Within(Area area, in Matrix3x2 toPixels, int clip) =>
        SKRectI.Intersect(PixelAreas.Around(area, toPixels, margin: 1), _clips[clip].Bounds);

    private static void Apply(SKCanvas canvas, in DrawClip clip, in Matrix3x2 toSurface)
    {
        if (clip.IsUpright)
        {
            canvas.ResetMatrix();
            canvas.ClipRect(clip.Bounds.Moved((int)toSurface.M31, (int)toSurface.M32));
            return;
        }
        canvas.SetMatrix((clip.ToPixels * toSurface).ToSkia());
        canvas.ClipRect(
            new(clip.Area.X, clip.Area.Y, clip.Area.Right, clip.Area.Top),
            SKClipOperation.Intersect,
            antialias: true
        );
    }

    // What lies below something that hides the whole area needn't be painted.
    private static int LowestSeen(ReadOnlySpan<DrawItem> items, SKRectI area)
    {
        for (var i = items.Length - 1; i >= 0; i--)
        {
            ref readonly var item = ref items[i];
            if (item is { Alpha: >= 1, Clip: NoClip, What.IsOpaque: true, ToPixels: { M12: 0, M21: 0 } })
            {
                if (PixelAreas.Around(item.Area, item.ToPixels).Contains(area))
                    return i;
            }
        }
        return -1;
    }

    private void Compare(ref DrawItem item)
    {
        var index = item.What.LastIndex;
        var before = CollectionsMarshal.AsSpan(_before);
        if ((uint)index >= (uint)before.Length || before[index].What != item.What || before[index].Kept)
        {
            Damage.Add(item.Bounds);
            return;
        }
        ref var last = ref before[index];
        last.Kept = true;
        item.Rough = !item.HasSizeOf(last) && !item.What.IsSharp;
        // An item that lay above another and now lies below it is seen anew.
        var sank = index < _furthest;
        _furthest = Math.Max(_furthest, index);
        if (sank || item.Rough != last.Rough || !item.HasPlaceOf(last))
        {
            Damage.Add(last.Bounds);
            Damage.Add(item.Bounds);
        }
        else if (item.Version != last.Version)
        {
            item.What.AddDamage(Damage, item, last.Version);
        }
    }
}
