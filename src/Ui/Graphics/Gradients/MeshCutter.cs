using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

internal static class MeshCutter
{
    /// <summary>Cuts all triangles along a line, so that each lies on one side of it.</summary>
    /// <param name="side">Negative on one side of the line, positive on the other, growing evenly.</param>
    public static void Cut(MeshBuilder mesh, Func<Vector3, float> side)
    {
        MeshVertex[] vertices = [.. mesh.Vertices];
        int[] indices = [.. mesh.Indices];
        mesh.Clear();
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
            var (ab, ac) = (Between(a, b), Between(a, c));
            mesh.AddTriangle(a, ab, ac);
            mesh.AddTriangle(ab, b, c);
            mesh.AddTriangle(ab, c, ac);
        }

        float SideOf(int vertex) => side(vertices[vertex].Position);

        bool IsAlone(int one, int second, int third)
        {
            var here = SideOf(one);
            return here * SideOf(second) < 0 && here * SideOf(third) <= 0
                || here * SideOf(second) <= 0 && here * SideOf(third) < 0;
        }

        int Between(int from, int to)
        {
            var (a, b) = (vertices[from], vertices[to]);
            var share = SideOf(from) / (SideOf(from) - SideOf(to));
            mesh.AddVertex(
                new(
                    Vector3.Lerp(a.Position, b.Position, share),
                    Color.Lerp(a.Color, b.Color, share),
                    Vector2.Lerp(a.Uv, b.Uv, share),
                    Vector2.Lerp(a.Uv1, b.Uv1, share)
                )
            );
            return mesh.VertexCount - 1;
        }
    }
}
