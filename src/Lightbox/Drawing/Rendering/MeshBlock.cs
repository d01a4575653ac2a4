using System.Numerics;

namespace Lightbox;

/// <summary>
/// An upright rectangle of a mesh with an upright part of the texture on it, which is painted as a picture: far quicker
/// than triangles, and sharp at every size.
/// </summary>
/// <param name="Part">As shares of the texture; without size for a plain colour.</param>
/// <param name="PatternPart">The same of the material's pattern, from the vertices' second places.</param>
/// <param name="Fade">Takes the colour's place where that isn't the same everywhere.</param>
internal readonly record struct MeshBlock(Area Target, Area Part, Area PatternPart, Color Color, Fade? Fade)
{
    /// <summary>The whole mesh as such rectangles; none when anything in it is something else.</summary>
    public static MeshBlock[]? ReadAll(MeshBuilder mesh)
    {
        var vertices = mesh.Vertices;
        var indices = mesh.Indices;
        if (vertices.Length % 4 != 0 || indices.Length != vertices.Length / 4 * 6)
            return null;
        var blocks = new MeshBlock[vertices.Length / 4];
        for (var i = 0; i < blocks.Length; i++)
        {
            if (!AreTwoHalves(indices.Slice(i * 6, 6), i * 4) || !TryRead(vertices.Slice(i * 4, 4), out blocks[i]))
                return null;
        }
        return blocks;
    }

    // Two triangles that share two opposite corners.
    private static bool AreTwoHalves(ReadOnlySpan<int> indices, int first)
    {
        var corners = 0;
        foreach (var index in indices)
        {
            if (index < first || index > first + 3)
                return false;
            corners += 1 << (index - first) * 4;
        }
        return corners is 0x1212 or 0x2121;
    }

    private static bool TryRead(ReadOnlySpan<MeshVertex> four, out MeshBlock block)
    {
        block = default;
        var (a, b, c, d) = (four[0], four[1], four[2], four[3]);
        // The way around may begin in either direction.
        var isUpFirst = b.Position.X == a.Position.X;
        var (from, to) = (Flat(a.Position), Flat(c.Position));
        if (!TryReadColor(a.Color, b.Color, c.Color, d.Color, out var isAlongFirst))
            return false;
        Fade? fade = null;
        if (a.Color != c.Color)
        {
            var isUpward = isUpFirst == isAlongFirst;
            fade =
                (isUpward ? from.Y < to.Y : from.X < to.X)
                    ? new(a.Color, c.Color, isUpward)
                    : new(c.Color, a.Color, isUpward);
        }
        if (!AreCorners(from, Flat(b.Position), to, Flat(d.Position), isUpFirst))
            return false;
        if (!AreCorners(a.Uv, b.Uv, c.Uv, d.Uv, isUpFirst) || !AreCorners(a.Uv1, b.Uv1, c.Uv1, d.Uv1, isUpFirst))
            return false;
        var target = Area.Between(Vector2.Min(from, to), Vector2.Max(from, to));
        block = new(target, PartOf(a.Uv, c.Uv, from, to), PartOf(a.Uv1, c.Uv1, from, to), a.Color, fade);
        // Mirrored and repeated parts stay triangles.
        return IsWithin(block.Part) && IsWithin(block.PatternPart);
    }

    /// <param name="isAlongFirst">The colour changes on the way from the first corner to the second.</param>
    /// <returns>False when it is neither the same everywhere nor changes from side to side.</returns>
    private static bool TryReadColor(Color a, Color b, Color c, Color d, out bool isAlongFirst)
    {
        isAlongFirst = b == c;
        return isAlongFirst ? d == a : b == a && d == c;
    }

    private static bool AreCorners(Vector2 a, Vector2 b, Vector2 c, Vector2 d, bool isUpFirst)
    {
        var (above, beside) = (new Vector2(a.X, c.Y), new Vector2(c.X, a.Y));
        return isUpFirst ? b == above && d == beside : b == beside && d == above;
    }

    // From the rectangle's lower left corner to its upper right one, wherever the way around began.
    private static Area PartOf(Vector2 first, Vector2 opposite, Vector2 from, Vector2 to)
    {
        if (from.X > to.X)
            (first.X, opposite.X) = (opposite.X, first.X);
        if (from.Y > to.Y)
            (first.Y, opposite.Y) = (opposite.Y, first.Y);
        return Area.Between(first, opposite);
    }

    private static bool IsWithin(Area part) =>
        part is { X: >= 0, Y: >= 0, Width: >= 0, Height: >= 0, Right: <= 1, Top: <= 1 };

    private static Vector2 Flat(Vector3 position) => new(position.X, position.Y);
}
