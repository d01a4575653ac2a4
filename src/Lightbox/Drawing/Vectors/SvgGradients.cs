using System.Xml.Linq;
using SkiaSharp;

namespace Lightbox;

internal sealed class SvgGradients(Func<XElement, string, XElement> find)
{
    public SKShader ToShader(XElement gradient, SKRect bounds)
    {
        var stops = StopsOf(gradient);
        var colors = stops
            .Select(stop =>
                stop.ToColor(stop.Text("stop-color") ?? "black").WithAlpha((byte)(stop.Number("stop-opacity", 1) * 255))
            )
            .ToArray();
        var places = stops.Select(stop => stop.Number("offset")).ToArray();

        var matrix = SKMatrix.Identity;
        if (gradient.Text("gradientUnits") != "userSpaceOnUse")
            matrix = new SKMatrix(bounds.Width, 0, bounds.Left, 0, bounds.Height, bounds.Top, 0, 0, 1);
        if (gradient.Text("gradientTransform") is { } transform)
            matrix = matrix.PreConcat(gradient.ToMatrix(transform));

        if (gradient.Name.LocalName == "linearGradient")
        {
            var from = new SKPoint(gradient.Number("x1"), gradient.Number("y1"));
            var to = new SKPoint(gradient.Number("x2", 1), gradient.Number("y2"));
            return SKShader.CreateLinearGradient(from, to, colors, places, SKShaderTileMode.Clamp, matrix);
        }
        var center = new SKPoint(gradient.Number("cx", 0.5f), gradient.Number("cy", 0.5f));
        var radius = gradient.Number("r", 0.5f);
        return SKShader.CreateRadialGradient(center, radius, colors, places, SKShaderTileMode.Clamp, matrix);
    }

    // A gradient may take its stops from another one.
    private List<XElement> StopsOf(XElement gradient)
    {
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
