/*
 * Turns an SVG gradient element into the shader that paints a shape. ToShader collects the stops
 * and works out the matrix from the gradient's coordinates to those of the shape, then builds a
 * radial shader or leaves a linear one to ToLine. StopsOf follows links between gradients through
 * the lookup given to the constructor.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Lightbox;

internal sealed class SvgGradients(Func<XElement, string, XElement> find)
{
    private const int LineLength = 1024;

    public SKShader ToShader(XElement gradient, SKRect bounds)
    {
        // StopsOf throws rather than return an empty list, and colors[^1] below relies on that.
        var stops = StopsOf(gradient);
        var colors = stops
            .Select(stop =>
                stop.ToColor(stop.Text("stop-color") ?? "black").WithAlpha((byte)(stop.Number("stop-opacity", 1) * 255))
            )
            .ToArray();
        var places = stops.Select(stop => stop.Number("offset")).ToArray();

        var matrix = SKMatrix.Identity;
        // Without userSpaceOnUse the coordinates are shares of the bounds: with Left 20 and Width
        // 100, an x of 0.5 becomes 70.
        if (gradient.Text("gradientUnits") != "userSpaceOnUse")
            matrix = new SKMatrix(bounds.Width, 0, bounds.Left, 0, bounds.Height, bounds.Top, 0, 0, 1);
        // PreConcat lets this transform act first, while the coordinates are still in the
        // gradient's own units.
        if (gradient.Text("gradientTransform") is { } transform)
            matrix = matrix.PreConcat(gradient.ToMatrix(transform));

        if (gradient.Name.LocalName == "linearGradient")
        {
            var from = new SKPoint(gradient.Number("x1"), gradient.Number("y1"));
            var to = new SKPoint(gradient.Number("x2", 1), gradient.Number("y2"));
            return from == to ? SKShader.CreateColor(colors[^1]) : ToLine(colors, places, from, to - from, matrix);
        }
        var center = new SKPoint(gradient.Number("cx", 0.5f), gradient.Number("cy", 0.5f));
        var radius = gradient.Number("r", 0.5f);
        return SKShader.CreateRadialGradient(center, radius, colors, places, SKShaderTileMode.Clamp, matrix);
    }

    /// <summary>
    /// Mixes the colours once, into a line of pixels that is laid across the way: mixing them for each pixel of the shape
    /// takes ten times as long.
    /// </summary>
    private static SKShader ToLine(SKColor[] colors, float[] places, SKPoint from, SKPoint way, SKMatrix matrix)
    {
        // What runs up or across stays so, which is fastest.
        var isUpright = MathF.Abs(way.Y) > MathF.Abs(way.X);
        var (width, height) = isUpright ? (1, LineLength) : (LineLength, 1);
        using var line = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(line))
        using (var paint = new SKPaint { BlendMode = SKBlendMode.Src })
        {
            var end = isUpright ? new SKPoint(0, LineLength) : new SKPoint(LineLength, 0);
            paint.Shader = SKShader.CreateLinearGradient(SKPoint.Empty, end, colors, places, SKShaderTileMode.Clamp);
            canvas.DrawPaint(paint);
        }
        // An image made from an immutable bitmap can share its pixels instead of copying them.
        line.SetImmutable();
        using var image = SKImage.FromBitmap(line);
        // Pixel 0 of the line lands on the start and pixel 1024 on the end: for a way of (512, 0),
        // each pixel moves by 0.5. The other axis of the bitmap is set at a right angle to the
        // way, where clamping repeats its single pixel without end.
        var (x, y) = (way.X / LineLength, way.Y / LineLength);
        var place = isUpright
            ? new SKMatrix(way.Y, x, from.X, -way.X, y, from.Y, 0, 0, 1)
            : new SKMatrix(x, -way.Y, from.X, y, way.X, from.Y, 0, 0, 1);
        return image.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Nearest),
            matrix.PreConcat(place)
        );
    }

    // A gradient may take its stops from another one.
    private List<XElement> StopsOf(XElement gradient)
    {
        // Gradients that link to each other in a circle would loop forever; a second visit ends
        // the search with the exception below.
        var seen = new HashSet<XElement>();
        while (seen.Add(gradient))
        {
            var stops = gradient.Elements().Where(child => child.Name.LocalName == "stop").ToList();
            if (stops.Count > 0)
                return stops;
            var link = gradient.Attributes().FirstOrDefault(attribute => attribute.Name.LocalName == "href")?.Value;
            if (link is not ['#', .. var id])
                break;
            gradient = find(gradient, id);
        }
        throw gradient.Wrong("has no stops");
    }
}
