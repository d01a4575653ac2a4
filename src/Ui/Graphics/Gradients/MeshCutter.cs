/*
 * Splits the faces of a mesh where a side function passes through zero. Cut copies vertices and
 * indices, empties the mesh and rebuilds it as rectangles. If a single one doesn't fit, all that
 * was added is dropped and the triangles are cut one by one from the same copies. New corners are
 * placed by linear interpolation, so they lie on the line only if the function is linear in the
 * position.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

internal static class MeshCutter
{
    /// <summary>Cuts the mesh along a line, so that each part of it lies on one side.</summary>
    /// <param name="side">Negative on one side of the line, positive on the other, growing evenly.</param>
    public static void Cut(MeshBuilder mesh, Func<Vector3, float> side)
    {
        MeshVertex[] vertices = [.. mesh.Vertices];
        int[] indices = [.. mesh.Indices];
        mesh.Clear();
        if (TryCutQuads(mesh, vertices, indices, side))
            return;
        mesh.Clear();
        CutTriangles(mesh, vertices, indices, side);
    }

    /// <summary>What consists of rectangles still does, when the line runs along their edges: those are painted quickly.</summary>
    private static bool TryCutQuads(MeshBuilder mesh, MeshVertex[] vertices, int[] indices, Func<Vector3, float> side)
    {
        // Each rectangle needs four vertices and six indices of its own: 8 vertices go with 12
        // indices. An empty mesh passes and stays empty.
        if (vertices.Length % 4 != 0 || indices.Length != vertices.Length / 4 * 6)
            return false;
        for (var first = 0; first < vertices.Length; first += 4)
        {
            if (
                !indices
                    .AsSpan(first / 4 * 6, 6)
                    .SequenceEqual([first, first + 1, first + 2, first + 2, first + 3, first])
            )
                return false;
            var (a, b, c, d) = (vertices[first], vertices[first + 1], vertices[first + 2], vertices[first + 3]);
            // Turns the corners by one, so that a and b lie equally far from the line. Sides of
            // -1, 1, 1, -1 become 1, 1, -1, -1.
            if (side(a.Position) != side(b.Position))
                (a, b, c, d) = (b, c, d, a);
            var (here, there) = (side(a.Position), side(c.Position));
            // A slanting line fails here, and the whole mesh goes to CutTriangles.
            if (side(b.Position) != here || side(d.Position) != there)
                return false;
            // Zero counts as not crossed, so a rectangle that only touches the line stays whole.
            if (here * there >= 0)
            {
                AddQuad(mesh, a, b, c, d);
                continue;
            }
            // The signs differ here, so the divisor isn't zero. With here at -1 and there at 3 the
            // share is 0.25, a quarter of the way from a to d.
            var share = here / (here - there);
            var (ad, bc) = (Between(a, d, share), Between(b, c, share));
            AddQuad(mesh, a, b, bc, ad);
            AddQuad(mesh, ad, bc, c, d);
        }
        return true;
    }

    private static void AddQuad(MeshBuilder mesh, params ReadOnlySpan<MeshVertex> corners)
    {
        var first = mesh.VertexCount;
        foreach (var corner in corners)
            mesh.AddVertex(corner);
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first + 2, first + 3, first);
    }

    private static void CutTriangles(MeshBuilder mesh, MeshVertex[] vertices, int[] indices, Func<Vector3, float> side)
    {
        // The old vertices go in first and keep their numbers, so the old indices still hold;
        // Cross adds its own behind them.
        foreach (var vertex in vertices)
            mesh.AddVertex(vertex);
        for (var i = 0; i < indices.Length; i += 3)
        {
            var (a, b, c) = (indices[i], indices[i + 1], indices[i + 2]);
            // Turn the triangle until the corner that is alone on its side stands first.
            for (var turn = 0; turn < 2 && !IsAlone(a, b, c); turn++)
                (a, b, c) = (b, c, a);
            if (!IsAlone(a, b, c))
            {
                mesh.AddTriangle(a, b, c);
                continue;
            }
            // The cut leaves a triangle at a and a rest with four corners, filled by two triangles
            // in the same turning order. If c lies on the line, ac falls onto c and the last
            // triangle has no area.
            var (ab, ac) = (Cross(a, b), Cross(a, c));
            mesh.AddTriangle(a, ab, ac);
            mesh.AddTriangle(ab, b, c);
            mesh.AddTriangle(ab, c, ac);
        }

        float SideOf(int vertex) => side(vertices[vertex].Position);

        // One of the others must lie strictly across, the second across or on the line. A triangle
        // that touches the line with just a corner or an edge has no such corner and stays whole.
        bool IsAlone(int one, int second, int third)
        {
            var here = SideOf(one);
            return here * SideOf(second) < 0 && here * SideOf(third) <= 0
                || here * SideOf(second) <= 0 && here * SideOf(third) < 0;
        }

        int Cross(int from, int to)
        {
            mesh.AddVertex(Between(vertices[from], vertices[to], SideOf(from) / (SideOf(from) - SideOf(to))));
            return mesh.VertexCount - 1;
        }
    }

    // What both have in common stays exactly the same, unlike with a plain lerp.
    private static MeshVertex Between(in MeshVertex a, in MeshVertex b, float share) =>
        new(
            a.Position + (b.Position - a.Position) * share,
            Color.Lerp(a.Color, b.Color, share),
            a.Uv + (b.Uv - a.Uv) * share,
            a.Uv1 + (b.Uv1 - a.Uv1) * share
        );
}
