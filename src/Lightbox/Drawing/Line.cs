/*
 * Turns a list of points into a band of triangles with soft edges. `Build` flattens the points
 * into the object's own space, measures the length, and sets four vertices across the line at each
 * point, joined to the four before. Width and colour follow the share of the length covered, not
 * the number of the point. In world space the result depends on where the object is, so
 * `FollowPlace` has it built again after a move.
 */
using System.Numerics;

namespace Lightbox;

/// <summary>A line through points. A canvas with an order of its own beside it lifts it over other things.</summary>
public sealed class Line : Graphic
{
    // Units over which the edges fade: they would be jagged without that.
    private const float Softness = 0.8f;

    /// <summary>
    /// Graphics are touchable by default; a line is not unless that is set afterwards.
    /// </summary>
    public Line() => Touchable = false;

    /// <summary>In the object's own space, or in the world.</summary>
    [Set]
    public List<Vector3> Points
    {
        get;
        set
        {
            // Marks the shape even for the same list, so points edited in place show once the list
            // is assigned again.
            field = value;
            MarkShape();
        }
    } = [];

    /// <summary>The points and widths count in the world, wherever the object is.</summary>
    [Set]
    public bool WorldSpace
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float StartWidth
    {
        get;
        set => Change(ref field, value);
    } = 1;

    [Set]
    public float EndWidth
    {
        get;
        set => Change(ref field, value);
    } = 1;

    [Set]
    public Color StartColor
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color EndColor
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    /// <summary>Leaves out the points without which the line stays within the tolerance.</summary>
    public void Simplify(float tolerance)
    {
        if (Points.Count < 3)
            return;
        // Both ends stay. The set is sorted, so the kept points come out in their old order.
        var kept = new SortedSet<int> { 0, Points.Count - 1 };
        Keep(0, Points.Count - 1);
        Points = [.. kept.Select(index => Points[index])];

        void Keep(int first, int last)
        {
            // Starting at the tolerance lets only points further away win. Zero can mean "none",
            // as the loop begins at 1 or later.
            var (furthest, distance) = (0, tolerance);
            for (var i = first + 1; i < last; i++)
            {
                var away = DistanceToLine(Points[i], Points[first], Points[last]);
                if (away > distance)
                    (furthest, distance) = (i, away);
            }
            if (furthest == 0)
                return;
            kept.Add(furthest);
            // The furthest point splits the stretch, and each half is judged against its own,
            // closer line.
            Keep(first, furthest);
            Keep(furthest, last);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Place.Moved += FollowPlace;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Place.Moved -= FollowPlace;
    }

    protected override void Build(MeshBuilder mesh)
    {
        var points = Points.ConvertAll(point =>
        {
            var local = WorldSpace ? Place.ToLocal(point) : point;
            return new Vector2(local.X, local.Y);
        });
        var length = 0f;
        for (var i = 1; i < points.Count; i++)
            length += Vector2.Distance(points[i - 1], points[i]);
        // No points, a single one, or all in one place: there is nothing to draw, and the shares
        // below would divide by zero.
        if (length == 0)
            return;
        // Turns world widths into local ones: at a scale of 2, a width of 1 becomes 0.5.
        var unit = WorldSpace ? 1 / Math.Max(Place.Scale.Y, 1e-6f) : 1;
        var gone = 0f;
        for (var i = 0; i < points.Count; i++)
        {
            if (i > 0)
                gone += Vector2.Distance(points[i - 1], points[i]);
            var share = gone / length;
            var half = float.Lerp(StartWidth, EndWidth, share) * unit / 2;
            var color = Color.Lerp(StartColor, EndColor, share) * Color;
            var side = SideAt(points, i);
            // The fade lies half inside and half outside the edge. A half width of 0.5 is solid up
            // to 0.1 and gone at 0.9; thinner lines fade from their middle, so the inner vertices
            // never cross.
            var soft = Math.Min(half, Softness / 2);
            AddVertex(half + soft, color with { A = 0 });
            AddVertex(half - soft, color);
            AddVertex(soft - half, color);
            AddVertex(-half - soft, color with { A = 0 });
            // Three strips of two triangles join this point to the one before. For the second
            // point they start with (0, 1, 4) and (4, 1, 5).
            for (var strip = i * 4; strip < i * 4 + 3 && i > 0; strip++)
            {
                mesh.AddTriangle(strip - 4, strip - 3, strip);
                mesh.AddTriangle(strip, strip - 3, strip + 1);
            }

            void AddVertex(float away, Color color) =>
                mesh.AddVertex(new(new(points[i] + side * away, 0), color, default));
        }
    }

    private void FollowPlace()
    {
        if (WorldSpace)
            MarkShape();
    }

    // Where the line bends, both parts keep their width.
    private static Vector2 SideAt(List<Vector2> points, int index)
    {
        var before = DirectionOf(points, index - 1);
        var after = DirectionOf(points, index);
        // Both directions cancel each other where the line turns back.
        var along = before + after == Vector2.Zero ? after : Vector2.Normalize(before + after);
        var side = new Vector2(-along.Y, along.X);
        var bend = Vector2.Dot(along, after == Vector2.Zero ? before : after);
        // A slanted cut must be longer to keep the width: a right angle has a bend of 0.71 and
        // stretches it 1.41 times. The limit of 0.25 stops sharp corners at four times.
        return side / Math.Max(bend, 0.25f);
    }

    /// <summary>
    /// Zero stands for no direction, beyond the ends or between equal points; `SideAt` then goes by
    /// the other neighbour alone.
    /// </summary>
    private static Vector2 DirectionOf(List<Vector2> points, int from) =>
        from < 0 || from + 1 >= points.Count || points[from] == points[from + 1]
            ? Vector2.Zero
            : Vector2.Normalize(points[from + 1] - points[from]);

    private static float DistanceToLine(Vector3 point, Vector3 from, Vector3 to)
    {
        var way = to - from;
        // Clamping measures to the stretch between the ends, not the endless line. Where both ends
        // coincide, as in a closed loop, it is the distance to that point.
        var share = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector3.Distance(point, from + way * share);
    }
}
