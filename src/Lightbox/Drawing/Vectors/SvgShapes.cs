/*
 * Builds the outline of one SVG shape element as a path, in the element's own coordinates and
 * without regard to its transform or style. Path data go to Skia's parser, while the other shapes
 * are put together from their attributes, where missing numbers count as 0. The caller owns the
 * path.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Lightbox;

internal static class SvgShapes
{
    public static SKPath ToPath(XElement element)
    {
        if (element.Name.LocalName == "path")
        {
            var data = element.Text("d") ?? throw element.Wrong("needs d");
            return SKPath.ParseSvgPathData(data) ?? throw element.Wrong("its path can't be read");
        }
        using var path = new SKPathBuilder();
        switch (element.Name.LocalName)
        {
            case "rect":
                // Either radius stands in for the other: ry="3" alone gives 3 for both, and with
                // neither the corners are square.
                var rx = element.Number("rx", element.Number("ry"));
                var area = SKRect.Create(
                    element.Number("x"),
                    element.Number("y"),
                    element.Number("width"),
                    element.Number("height")
                );
                path.AddRoundRect(area, rx, element.Number("ry", rx));
                break;
            case "circle":
                path.AddCircle(element.Number("cx"), element.Number("cy"), element.Number("r"));
                break;
            case "ellipse":
                var (x, y) = (element.Number("cx"), element.Number("cy"));
                var (width, height) = (element.Number("rx"), element.Number("ry"));
                // A cx of 50 with an rx of 20 spans 30 to 70.
                path.AddOval(new SKRect(x - width, y - height, x + width, y + height));
                break;
            case "line":
                path.MoveTo(element.Number("x1"), element.Number("y1"));
                path.LineTo(element.Number("x2"), element.Number("y2"));
                break;
            case "polygon":
            case "polyline":
                var points = element.Numbers(element.Text("points") ?? "");
                // Takes the numbers in pairs; an odd one at the end is left out.
                for (var i = 0; i + 1 < points.Length; i += 2)
                {
                    if (i == 0)
                        path.MoveTo(points[0], points[1]);
                    else
                        path.LineTo(points[i], points[i + 1]);
                }
                // Closing adds the last edge to the stroke, which a polyline goes without.
                if (element.Name.LocalName == "polygon")
                    path.Close();
                break;
            default:
                // An unknown element fails the whole reading instead of silently missing from the
                // picture.
                throw element.Wrong("isn't known here");
        }
        return path.Detach();
    }
}
