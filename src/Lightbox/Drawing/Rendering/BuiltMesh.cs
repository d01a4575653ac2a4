using SkiaSharp;

namespace Lightbox;

/// <summary>Triangles as the canvas takes them.</summary>
internal sealed class BuiltMesh : IDisposable
{
    private readonly SKVertices _vertices;
    private readonly SKShader _pattern;

    public BuiltMesh(MeshBuilder mesh, Texture texture)
    {
        var indices = mesh.Indices;
        var vertices = mesh.Vertices;
        var points = new SKPoint[indices.Length];
        var places = new SKPoint[indices.Length];
        var colors = new SKColor[indices.Length];
        var repeats = false;
        for (var i = 0; i < indices.Length; i++)
        {
            ref var vertex = ref vertices[indices[i]];
            points[i] = new(vertex.Position.X, vertex.Position.Y);
            places[i] = new(vertex.Uv.X * texture.Width, (1 - vertex.Uv.Y) * texture.Height);
            colors[i] = vertex.Color.ToSkia();
            repeats |= vertex.Uv.X is < 0 or > 1 || vertex.Uv.Y is < 0 or > 1;
        }
        _vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, points, places, colors);
        _pattern = texture.ToShader(repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp);
    }

    public void Draw(SKCanvas canvas, SKPaint paint)
    {
        paint.Shader = _pattern;
        canvas.DrawVertices(_vertices, SKBlendMode.Modulate, paint);
        paint.Shader = null;
    }

    public void Dispose()
    {
        _vertices.Dispose();
        _pattern.Dispose();
    }
}
