using System.Numerics;
using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>The triangles that a graphic is made of, in its own space.</summary>
public sealed class MeshBuilder
{
    // Triangles that share an edge leave no gap on it.
    private const float Overlap = 1e-4f;

    private readonly List<MeshVertex> _vertices = [];
    private readonly List<int> _indices = [];

    /// <summary>Can be changed in place; adding vertices makes it stale.</summary>
    public Span<MeshVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Three vertices a triangle.</summary>
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    public int VertexCount => _vertices.Count;

    /// <summary>The area around all vertices.</summary>
    internal Area Reach
    {
        get
        {
            if (_vertices.Count == 0)
                return default;
            var (lower, upper) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (ref var vertex in Vertices)
            {
                var place = new Vector2(vertex.Position.X, vertex.Position.Y);
                (lower, upper) = (Vector2.Min(lower, place), Vector2.Max(upper, place));
            }
            return Area.Between(lower, upper);
        }
    }

    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
    }

    public void AddVertex(MeshVertex vertex) => _vertices.Add(vertex);

    public void AddTriangle(int a, int b, int c)
    {
        _indices.Add(a);
        _indices.Add(b);
        _indices.Add(c);
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void AddQuad(Area area, Area uv, Color color)
    {
        var first = _vertices.Count;
        AddVertex(new(new(area.X, area.Y, 0), color, new(uv.X, uv.Y)));
        AddVertex(new(new(area.X, area.Top, 0), color, new(uv.X, uv.Top)));
        AddVertex(new(new(area.Right, area.Top, 0), color, new(uv.Right, uv.Top)));
        AddVertex(new(new(area.Right, area.Y, 0), color, new(uv.Right, uv.Y)));
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>The places in the texture that show at a point, one for each triangle there.</summary>
    internal IEnumerable<Vector2> UvsAt(Vector2 point)
    {
        for (var i = 0; i < _indices.Count; i += 3)
        {
            var (a, b, c) = (_vertices[_indices[i]], _vertices[_indices[i + 1]], _vertices[_indices[i + 2]]);
            var (toB, toC, toPoint) = (Flat(b) - Flat(a), Flat(c) - Flat(a), point - Flat(a));
            var whole = Vector2.Cross(toB, toC);
            var (shareB, shareC) = (Vector2.Cross(toPoint, toC) / whole, Vector2.Cross(toB, toPoint) / whole);
            if (shareB >= -Overlap && shareC >= -Overlap && shareB + shareC <= 1 + Overlap)
                yield return a.Uv + (b.Uv - a.Uv) * shareB + (c.Uv - a.Uv) * shareC;
        }

        static Vector2 Flat(MeshVertex vertex) => new(vertex.Position.X, vertex.Position.Y);
    }
}
