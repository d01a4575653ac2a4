/*
 * Holds the paint settings in force at one point of the tree; With derives those of an element
 * from those around it. Fill and Stroke stay text until a shape is drawn, because a gradient may
 * depend on its bounds.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Lightbox;

/// <summary>What shapes inherit from the groups around them.</summary>
internal readonly record struct SvgStyle()
{
    /// <summary>
    /// These starting values need new SvgStyle(); a default value would leave Fill and Stroke null.
    /// </summary>
    public string Fill { get; init; } = "black";
    public string Stroke { get; init; } = "none";
    public float FillOpacity { get; init; } = 1;
    public float StrokeOpacity { get; init; } = 1;
    public float StrokeWidth { get; init; } = 1;
    public SKStrokeCap Cap { get; init; } = SKStrokeCap.Butt;
    public SKStrokeJoin Join { get; init; } = SKStrokeJoin.Miter;
    public SKPathFillType Rule { get; init; } = SKPathFillType.Winding;

    /// <summary>
    /// Returns a new value, so siblings don't affect each other: under a stroke-width of 2, a child
    /// with 4 leaves the next one at 2. Unknown words for cap, join or rule keep the inherited
    /// setting.
    /// </summary>
    public SvgStyle With(XElement element) =>
        new()
        {
            Fill = element.Text("fill") ?? Fill,
            Stroke = element.Text("stroke") ?? Stroke,
            FillOpacity = element.Number("fill-opacity", FillOpacity),
            StrokeOpacity = element.Number("stroke-opacity", StrokeOpacity),
            StrokeWidth = element.Number("stroke-width", StrokeWidth),
            Cap = element.Text("stroke-linecap") switch
            {
                "round" => SKStrokeCap.Round,
                "square" => SKStrokeCap.Square,
                "butt" => SKStrokeCap.Butt,
                _ => Cap,
            },
            Join = element.Text("stroke-linejoin") switch
            {
                "round" => SKStrokeJoin.Round,
                "bevel" => SKStrokeJoin.Bevel,
                "miter" => SKStrokeJoin.Miter,
                _ => Join,
            },
            Rule = element.Text("fill-rule") switch
            {
                "evenodd" => SKPathFillType.EvenOdd,
                "nonzero" => SKPathFillType.Winding,
                _ => Rule,
            },
        };
}
