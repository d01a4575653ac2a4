/*
 * Adds the quads and triangles of sprites to a MeshBuilder when Picture builds its mesh. Whatever
 * cuts a picture short cuts its texture coordinates by the same share, so the rest is left out and
 * not squeezed. Straight fills go through ShareOf, turning ones through AddSweep. Nothing is kept
 * between calls.
 */
using System.Numerics;

namespace Lightbox;

/// <summary>The triangles of pictures that aren't one plain rectangle.</summary>
internal static class PictureMesh
{
    public static Area UvOf(Sprite sprite)
    {
        var texture = new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        return new(sprite.Source.Corner / texture, sprite.Source.Size / texture);
    }

    /// <summary>Nine rectangles, column by column from the lower left.</summary>
    /// <param name="shown">Nothing is drawn beyond it.</param>
    public static void AddSlices(MeshBuilder mesh, Sprite sprite, float pixelSize, Area target, Color color, Area shown)
    {
        var (border, uv) = (sprite.SourceBorder, UvOf(sprite));
        var pixel = uv.Size / sprite.Source.Size;
        var lower = new Vector2(border.Left, border.Bottom);
        var upper = new Vector2(border.Right, border.Top);
        // Borders that don't fit are made smaller together.
        var room = Vector2.Min(Vector2.One, target.Size / Vector2.Max((lower + upper) * pixelSize, new(1e-6f)));
        // Borders of 30 units on both sides of a width of 40 get a room of 2/3: each becomes 20,
        // and the middle column has no width. The texture places below don't shrink, so such
        // borders are squeezed, not cut.
        ReadOnlySpan<Vector2> places =
        [
            target.Corner,
            target.Corner + lower * pixelSize * room,
            target.Corner + target.Size - upper * pixelSize * room,
            target.Corner + target.Size,
        ];
        ReadOnlySpan<Vector2> uvs =
        [
            uv.Corner,
            uv.Corner + lower * pixel,
            uv.Corner + uv.Size - upper * pixel,
            uv.Corner + uv.Size,
        ];
        for (var x = 0; x < 3; x++)
        {
            for (var y = 0; y < 3; y++)
            {
                var slice = Area.Between(new(places[x].X, places[y].Y), new(places[x + 1].X, places[y + 1].Y));
                var part = slice.Within(shown);
                // An empty slice has to be left out before the division by its size below.
                if (part.Width <= 0 || part.Height <= 0)
                    continue;
                var source = Area.Between(new(uvs[x].X, uvs[y].Y), new(uvs[x + 1].X, uvs[y + 1].Y));
                var scale = source.Size / slice.Size;
                mesh.AddQuad(part, new(source.Corner + (part.Corner - slice.Corner) * scale, part.Size * scale), color);
            }
        }
    }

    /// <summary>
    /// The Right share of 0.25 of 0 to 200 is 150 to 200. Turning fills fall to the last case, so a
    /// sliced picture with one is cut from the top.
    /// </summary>
    public static Area ShareOf(Area whole, FillFrom from, float share) =>
        from switch
        {
            FillFrom.Left => whole with { Width = whole.Width * share },
            FillFrom.Right => new(whole.Right - whole.Width * share, whole.Y, whole.Width * share, whole.Height),
            FillFrom.Bottom => whole with { Height = whole.Height * share },
            _ => new(whole.X, whole.Top - whole.Height * share, whole.Width, whole.Height * share),
        };

    public static void AddShare(MeshBuilder mesh, Area target, Area uv, Color color, FillFrom from, float share)
    {
        // Relies on the order of the enum: straight directions come before Clockwise.
        if (from < FillFrom.Clockwise)
            mesh.AddQuad(ShareOf(target, from, share), ShareOf(uv, from, share), color);
        else
            AddSweep(mesh, target, uv, color, from == FillFrom.Clockwise ? 1 : -1, share);
    }

    // A fan around the centre, through the corners that the sweep has passed.
    private static void AddSweep(MeshBuilder mesh, Area target, Area uv, Color color, int direction, float share)
    {
        var first = mesh.VertexCount;
        Add(new(0.5f));
        Add(EdgeAt(0));
        // The corners as shares of a turn. A share of 0.5 passes two of them, which gives five
        // points and three triangles. One of exactly 0.125 ends on a corner, which the strict
        // comparison keeps from being added twice.
        ReadOnlySpan<float> corners = [0.125f, 0.375f, 0.625f, 0.875f];
        foreach (var corner in corners)
        {
            if (corner < share)
                Add(EdgeAt(corner));
        }
        Add(EdgeAt(share));
        for (var i = first + 1; i < mesh.VertexCount - 1; i++)
            mesh.AddTriangle(first, i, i + 1);

        void Add(Vector2 place) =>
            mesh.AddVertex(new(new(target.Corner + target.Size * place, 0), color, uv.Corner + uv.Size * place));

        // The point of the unit square's edge that lies that share of a turn away from the top.
        Vector2 EdgeAt(float turn)
        {
            // Dividing by the larger part moves the point from a circle out to the square: an
            // eighth of a turn gives (1, 1), or (0, 1) in the other direction.
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau * direction);
            return new Vector2(0.5f) + new Vector2(sin, cos) * 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
        }
    }
}
