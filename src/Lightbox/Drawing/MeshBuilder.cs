using System.Numerics;
using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>The triangles that a graphic is made of, in its own space.</summary>
public sealed class MeshBuilder
{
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
}
