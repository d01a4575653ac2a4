/*
 * Draws a line through points from the view model and sets its colours and alpha. The three
 * properties are independent and each is skipped when unbound, but a bound list of points that
 * turns out null ends the bind before colour and alpha.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

public sealed class UILineRendererBinder : UIBinderBase
{
    [Set]
    public PropertyIndexPair PositionsProperty { get; set; }

    [Set, Gives(typeof(Color))]
    public PropertyIndexPair ColorProperty { get; set; }

    [Set, Gives(typeof(float))]
    public PropertyIndexPair AlphaProperty { get; set; }

    [Set]
    public Line? Target { get; set; }

    /// <summary>The points are places in the world, whatever the line counts in.</summary>
    [Set]
    public bool WorldSpace { get; set; } = true;

    /// <summary>How far a simpler line may lie away; 0 for not at all.</summary>
    [Set]
    public float Simplify { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<Line>();
        if (Target.OrNull() is not { } line)
            return;
        if (PositionsProperty.IsBound)
        {
            if (GetPropertyValue<IEnumerable<Vector3>>(PositionsProperty) is not { } points)
                return;
            // Points are converted only when they and the line count in different spaces: with
            // WorldSpace true and a local line, each goes through ToLocal.
            line.Points = [.. line.WorldSpace == WorldSpace ? points : points.Select(point => Convert(line, point))];
            // Works on the points just given to the line, so it has to follow them.
            if (Simplify > 0)
                line.Simplify(Simplify);
        }
        if (ColorProperty.IsBound)
            line.StartColor = line.EndColor = GetPropertyValue<Color>(ColorProperty);
        if (AlphaProperty.IsBound)
            line.Color = Color.White.WithAlpha(GetPropertyValue<float>(AlphaProperty));
    }

    /// <summary>
    /// Called only when the spaces differ, so a line in world space means that the point is local.
    /// </summary>
    private static Vector3 Convert(Line line, Vector3 point) =>
        line.WorldSpace ? line.Place.ToWorld(point) : line.Place.ToLocal(point);
}
