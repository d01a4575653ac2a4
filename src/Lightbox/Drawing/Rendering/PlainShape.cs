using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>Triangles in one colour and without a picture: painted as one outline, they take a hundredth of the time.</summary>
internal sealed class PlainShape : IDisposable
{
    private PlainShape(SKPath outline, Color color) => (Outline, Color) = (outline, color);

    public SKPath Outline { get; }
    public Color Color { get; }

    /// <param name="others">Gets the triangles in which colours change, such as soft edges.</param>
    /// <returns>None when there is no such triangle, or when they have several colours and may cover each other.</returns>
    public static PlainShape? Read(MeshBuilder mesh, List<int> others)
    {
        var vertices = mesh.Vertices;
        var indices = mesh.Indices;
        using var outline = new SKPathBuilder();
        Color? color = null;
        for (var i = 0; i < indices.Length; i += 3)
        {
            var (a, b, c) = (vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
            var turn = Cross(b.Position - a.Position, c.Position - a.Position);
            if (turn == 0)
                continue;
            if (a.Color != b.Color || a.Color != c.Color)
            {
                others.AddRange(indices.Slice(i, 3));
                continue;
            }
            color ??= a.Color;
            if (a.Color != color)
                return null;
            // All go around the same way, so that none cuts a hole into another.
            if (turn < 0)
                (b, c) = (c, b);
            outline.MoveTo(a.Position.X, a.Position.Y);
            outline.LineTo(b.Position.X, b.Position.Y);
            outline.LineTo(c.Position.X, c.Position.Y);
            outline.Close();
        }
        return color is { } only ? new(outline.Detach(), only) : null;
    }

    public void Dispose() => Outline.Dispose();

    private static float Cross(Vector3 a, Vector3 b) => a.X * b.Y - a.Y * b.X;
}
