using System.Numerics;

namespace Lightbox;

/// <summary>Lists what a tree shows, from the lowest to the topmost.</summary>
internal sealed class TreeLister(Painter painter)
{
    private const int CostlyVertices = 1200;

    // A shadow may reach over the edges of the screen.
    private const float MostOfScreen = 1.25f;

    // How many pixels a unit takes where nothing pops up or shrinks: that of the canvas, or of what is zoomed.
    private Vector2 _resting;
    private Vector2 _density;
    private Vector2 _seen;
    private Camera? _camera;

    /// <summary>Something changed its size: when that is over, a further frame makes it sharp.</summary>
    public bool IsRough { get; private set; }

    public void Begin() => IsRough = false;

    /// <param name="toSurface">From the screen, whose y grows upward, to the surface.</param>
    public void List(in View view, in Matrix4x4 toSurface, Layer layer)
    {
        var toPixels = view.ToScreen * toSurface;
        _resting = _density = DensityOf(toPixels.Flatten());
        _camera = view.Camera;
        var clip = view.Pixels is { } area ? layer.AddClip(area, toSurface.Flatten(), Layer.NoClip) : Layer.NoClip;
        _seen = layer.SizeOf(clip);
        // Views of their own lie below groups too.
        List(view.Top, toPixels, layer, Group.AlphaIn(view.Top.Parent), clip);
    }

    private void List(SceneObject item, Matrix4x4 toPixels, Layer layer, float alpha, int clip)
    {
        Baked? baked = null;
        foreach (var component in item.Components)
        {
            if (component is Group { Enabled: true } group)
                alpha = group.Fade(alpha);
            else if (component is Baked { Enabled: true } found)
                baked = found;
            else if (component is Steady)
                (toPixels.M41, toPixels.M42) = (PixelAreas.Snap(toPixels.M41), PixelAreas.Snap(toPixels.M42));
        }
        if (baked is null)
        {
            ListContent(item, toPixels, layer, alpha, clip);
            return;
        }
        var image = baked.Layer ??= new();
        var flat = toPixels.Flatten();
        var inner = image.Begin(DensityOf(flat), _resting);
        ListContent(item, image.ToPixels.Unflatten(), inner, 1, Layer.NoClip);
        if (!image.IsTooLarge && !image.IsLargerThan(_seen * MostOfScreen * _resting / _density))
        {
            Add(image, flat, layer, alpha, clip);
            return;
        }
        // Light and paper that fly far over the screen: what shows of them is quickly painted, and soon changes.
        baked.Enabled = false;
        ListContent(item, toPixels, layer, alpha, clip);
    }

    private void ListContent(SceneObject item, in Matrix4x4 toPixels, Layer layer, float alpha, int clip)
    {
        var flat = toPixels.Flatten();
        var resting = _resting;
        foreach (var component in item.Components)
        {
            if (component is Zoomed && DensityOf(flat) is { X: > 0, Y: > 0 } density)
                _resting = density;
            else if (component is Clip2D { Enabled: true } && item.Box is { } box)
                clip = layer.AddClip(box.Area, flat, clip);
            else if (component is Graphic { Enabled: true } graphic && alpha > 0 && item.IsShownBy(_camera))
                Add(graphic, flat, layer, alpha, clip);
        }
        // By index: an enumerator of the interface would be allocated for each object.
        for (var i = 0; i < item.Children.Count; i++)
        {
            if (item.Children[i] is { GoesWithParent: true } child)
                List(child, child.Place.Local * toPixels, layer, alpha, clip);
        }
        _resting = resting;
    }

    private void Add(Graphic graphic, in Matrix3x2 toPixels, Layer layer, float alpha, int clip)
    {
        if (graphic.IsClear)
            return;
        graphic.Prepare();
        if (graphic.Cost < CostlyVertices)
        {
            layer.Add(graphic, graphic.Reach, toPixels, alpha, clip);
            return;
        }
        var image = graphic.Image ??= new();
        var inner = image.Begin(DensityOf(toPixels), _resting);
        inner.Add(graphic, graphic.Reach, image.ToPixels, 1, Layer.NoClip);
        if (image.IsTooLarge)
            layer.Add(graphic, graphic.Reach, toPixels, alpha, clip);
        else
            Add(image, toPixels, layer, alpha, clip);
    }

    private void Add(BakedLayer image, in Matrix3x2 toPixels, Layer layer, float alpha, int clip)
    {
        if (alpha <= 0 || !layer.CanShow(image.ListedArea, toPixels, clip))
        {
            image.Forget();
            return;
        }
        image.End(painter);
        IsRough |= image.IsRough;
        layer.Add(image, image.Area, toPixels, alpha, clip);
    }

    private static Vector2 DensityOf(in Matrix3x2 m) =>
        new(new Vector2(m.M11, m.M12).Length(), new Vector2(m.M21, m.M22).Length());
}
