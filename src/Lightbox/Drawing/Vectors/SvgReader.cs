/*
 * Turns an SVG document into a recorded picture with its size, border and named views. Read checks
 * the outermost element and starts a recording, then one reader walks the tree: Draw handles
 * transform, clip and opacity, DrawContent goes on to groups, references or shapes, and SvgStyle
 * values carry inherited paint settings down. All of them draw to the _canvas field, which
 * DrawLayer swaps for a while. The ids must be collected before the walk, as an element may refer
 * to one that comes later.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// Reads the part of SVG that our pictures use: groups, shapes, gradients, clips and "blur(n)" as a filter. On the
/// outermost element, "data-border" names the edges that keep their size when the picture is stretched; each "view"
/// names a part of it.
/// </summary>
internal sealed class SvgReader
{
    /// <summary>
    /// Half the side of the area in which a layer is recorded, 1048576 units; what lies outside it
    /// may be lost.
    /// </summary>
    private const float Far = 1 << 20;

    /// <summary>
    /// Where drawing goes at the moment: the picture's own canvas, or that of the innermost layer
    /// being recorded.
    /// </summary>
    private SKCanvas _canvas;
    private readonly Dictionary<string, XElement> _named = [];
    private readonly SvgGradients _gradients;
    /// <summary>
    /// The "use" elements being drawn right now, from the outermost to the innermost.
    /// </summary>
    private readonly HashSet<XElement> _open = [];

    private SvgReader(XElement root, SKCanvas canvas)
    {
        _canvas = canvas;
        foreach (var element in root.DescendantsAndSelf())
        {
            // When an id occurs twice, the first element in document order keeps it.
            if (element.Text("id") is { } id)
                _named.TryAdd(id, element);
        }
        _gradients = new(Find);
    }

    /// <exception cref="FormatException">The text isn't such a picture; the message says where.</exception>
    public static VectorDrawing Read(Stream stream)
    {
        try
        {
            // Without SetLineInfo, the messages made by Wrong would have no line number to tell.
            return Read(XDocument.Load(stream, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException error)
        {
            throw new FormatException(error.Message, error);
        }
    }

    private static VectorDrawing Read(XElement root)
    {
        if (root.Name.LocalName != "svg")
            throw root.Wrong("an SVG picture begins with <svg>");
        var view = root.Text("viewBox") is { } box
            ? root.Numbers(box)
            : [0, 0, root.Number("width"), root.Number("height")];
        // A picture with neither a viewBox nor a width and height ends here too, because missing
        // numbers count as 0.
        if (view is not [var left, var top, > 0 and var width, > 0 and var height])
            throw root.Wrong("needs a viewBox");
        var border = (root.Text("data-border") is { } edges ? root.Numbers(edges) : []) switch
        {
            [] => default,
            [var all] => new Edges(all, all, all, all),
            [var l, var t, var r, var b] => new Edges(l, t, r, b),
            _ => throw root.Wrong("data-border has one number or four"),
        };
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(width, height));
        // Moves the corner of the viewBox to the origin: with "10 20 100 50", the point (10, 20)
        // is drawn at (0, 0).
        canvas.Translate(-left, -top);
        var reader = new SvgReader(root, canvas);
        // The root gives only its style. It doesn't pass through Draw, so a transform, clip or
        // opacity on it has no effect.
        reader.DrawChildren(root, new SvgStyle().With(root));
        return new(recorder.EndRecording(), new Vector2(width, height), border) { Views = ViewsOf(root, left, top) };
    }

    /// <summary>
    /// Views are moved like the drawing itself: with a left of 10, a view at x 30 starts at 20.
    /// Only direct children of the root count, and the last of two equal ids wins.
    /// </summary>
    private static Dictionary<string, SKRect> ViewsOf(XElement root, float left, float top)
    {
        var views = new Dictionary<string, SKRect>();
        foreach (var view in root.Elements().Where(static element => element.Name.LocalName == "view"))
        {
            if (
                view.Text("id") is not { } id
                || view.Numbers(view.Text("viewBox") ?? "") is not [var x, var y, var w, var h]
            )
                throw view.Wrong("a view needs an id and a viewBox");
            views[id] = SKRect.Create(x - left, y - top, w, h);
        }
        return views;
    }

    private void DrawChildren(XElement parent, SvgStyle style)
    {
        foreach (var child in parent.Elements())
            Draw(child, style);
    }

    private void Draw(XElement element, SvgStyle outer)
    {
        var kind = element.Name.LocalName;
        // These draw nothing where they stand; some take effect through a reference, and views are
        // read by ViewsOf.
        if (kind is "defs" or "clipPath" or "linearGradient" or "radialGradient" or "filter" or "title" or "view")
            return;
        // Restoring to this count undoes the transform, the clip and the shift of a "use". It also
        // closes the layer that DrawLayer leaves open, which is what puts that layer on the
        // canvas.
        var saved = _canvas.Save();
        if (element.Text("transform") is { } transform)
            _canvas.Concat(element.ToMatrix(transform));
        if (SvgValues.Reference(element.Text("clip-path")) is { } clip)
        {
            // The clip comes after the transform, so its outline is in the element's own
            // coordinates.
            using var shape = ClipOf(Find(element, clip));
            _canvas.ClipPath(shape, antialias: true);
        }
        var opacity = element.Number("opacity", 1);
        // Opacity isn't inherited but applied to the finished layer, so overlapping shapes in a
        // half-transparent group don't show through each other.
        if (opacity < 1 || element.Text("filter") is { } filter && filter.StartsWith("blur("))
            DrawLayer(element, outer.With(element), opacity);
        else
            DrawContent(element, outer.With(element));
        _canvas.RestoreToCount(saved);
    }

    private void DrawContent(XElement element, SvgStyle style)
    {
        if (element.Name.LocalName == "g")
            DrawChildren(element, style);
        else if (element.Name.LocalName == "use")
            DrawUse(element, style);
        else
            DrawShape(element, style);
    }

    /// <summary>Each pixel of a layer takes time, so that it is no larger than what it holds.</summary>
    private void DrawLayer(XElement element, SvgStyle style, float opacity)
    {
        var below = _canvas;
        using var recorder = new SKPictureRecorder();
        // With useRTree, CullRect below shrinks to what was really drawn; without it, the layer
        // would span the whole recording area.
        _canvas = recorder.BeginRecording(SKRect.Create(-Far, -Far, 2 * Far, 2 * Far), useRTree: true);
        DrawContent(element, style);
        _canvas = below;
        using var content = recorder.EndRecording();
        using var paint = LayerPaint(element, opacity);
        _canvas.SaveLayer(content.CullRect, paint);
        _canvas.DrawPicture(content);
    }

    private static SKPaint LayerPaint(XElement element, float opacity)
    {
        var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(opacity * 255)) };
        if (element.Text("filter") is ['b', 'l', 'u', 'r', '(', .. var radius, ')'])
        {
            var sigma = element.ToNumber(radius);
            paint.ImageFilter = SKImageFilter.CreateBlur(sigma, sigma);
        }
        return paint;
    }

    private void DrawUse(XElement element, SvgStyle style)
    {
        var target = Find(element, ReferencedId(element));
        // A group that holds a "use" of itself would recurse without end. Here the same "use"
        // comes up again while still open, and that fails the reading.
        if (!_open.Add(element))
            throw element.Wrong("uses what it is part of");
        _canvas.Translate(element.Number("x"), element.Number("y"));
        Draw(target, style);
        _open.Remove(element);
    }

    private void DrawShape(XElement element, SvgStyle style)
    {
        using var path = SvgShapes.ToPath(element);
        path.FillType = style.Rule;
        using var paint = new SKPaint { IsAntialias = true };
        // The fill comes first, so the stroke lies over it. Both measure gradients by the bounds
        // of the path without its stroke width.
        if (Prepare(paint, element, style.Fill, style.FillOpacity, path.Bounds))
            _canvas.DrawPath(path, paint);
        if (!Prepare(paint, element, style.Stroke, style.StrokeOpacity, path.Bounds))
            return;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = style.StrokeWidth;
        paint.StrokeCap = style.Cap;
        paint.StrokeJoin = style.Join;
        _canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Sets shader and colour for one fill or stroke; false means that there is nothing to paint,
    /// and the paint stays as it was.
    /// </summary>
    private bool Prepare(SKPaint paint, XElement element, string source, float opacity, SKRect bounds)
    {
        if (source is "none" or "transparent" || opacity <= 0)
            return false;
        var gradient = SvgValues.Reference(source);
        // The null matters: the stroke reuses the paint of the fill, whose gradient would
        // otherwise remain.
        paint.Shader = gradient is null ? null : _gradients.ToShader(Find(element, gradient), bounds);
        var color = gradient is null ? element.ToColor(source) : SKColors.White;
        // With a gradient, only the alpha of the white counts. The two opacities multiply: an
        // alpha of 128 at 0.5 gives 64.
        paint.Color = color.WithAlpha((byte)(color.Alpha * opacity));
        return true;
    }

    /// <summary>
    /// Joins the children into one path, with their transforms worked into the outlines. The caller
    /// disposes of it.
    /// </summary>
    private SKPath ClipOf(XElement clip)
    {
        using var all = new SKPathBuilder();
        foreach (var element in clip.Elements())
        {
            using var shape = SvgShapes.ToPath(element);
            if (element.Text("transform") is { } transform)
                shape.Transform(element.ToMatrix(transform));
            all.AddPath(shape);
        }
        return all.Detach();
    }

    private static string ReferencedId(XElement element)
    {
        // Comparing the local name finds "href" with or without a namespace prefix.
        var link = element.Attributes().FirstOrDefault(attribute => attribute.Name.LocalName == "href")?.Value;
        return link is ['#', .. var id] ? id : throw element.Wrong("needs a href to an id");
    }

    /// <summary>
    /// The first argument serves only the error message, which points to the element that made the
    /// reference.
    /// </summary>
    private XElement Find(XElement from, string id) =>
        _named.TryGetValue(id, out var found) ? found : throw from.Wrong($"there is no \"{id}\"");
}
