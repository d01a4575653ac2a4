/*
 * Holds what is needed to paint one mesh with one texture and material. Blocks are read from the
 * mesh at once, while the outline and triangles are made by the first DrawTriangles and reused
 * until Dispose. A later change to the mesh doesn't reach them.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lightbox;

/// <summary>A mesh as it is painted: as rectangles where it has nothing else, else as triangles.</summary>
internal sealed class BuiltMesh(MeshBuilder mesh, Texture texture, Material? material) : IDisposable
{
    /// <summary>
    /// Replaces the colour of each vertex instead of multiplying it; null leaves them as they are.
    /// </summary>
    private readonly Color? _color = material?.ColorOf("_Color");
    private bool _isBuilt;
    private PlainShape? _plain;
    private SKVertices? _vertices;
    private SKShader? _shader;

    public Texture Texture => texture;
    public Recolouring? Look { get; } = Recolouring.Of(material);

    /// <summary>Lies over each rectangle.</summary>
    public Texture? Pattern { get; } = material?.TextureOf("_PatternTex");

    /// <summary>None when triangles are needed.</summary>
    public MeshBlock[]? Blocks { get; } = MeshBlock.ReadAll(mesh);

    public Color Shade(Color color) => _color ?? color;

    public void DrawTriangles(Painter painter, SKPaint paint)
    {
        if (!_isBuilt)
            Build();
        if (_plain is not null)
        {
            paint.Color = painter.Shade(Shade(_plain.Color));
            painter.Canvas.DrawPath(_plain.Outline, paint);
        }
        if (_vertices is null)
            return;
        // The vertices bring their own colours, so white leaves only the painter's shading to add.
        paint.Color = painter.Shade(Color.White);
        paint.Shader = _shader;
        painter.Canvas.DrawVertices(_vertices, SKBlendMode.Modulate, paint);
        paint.Shader = null;
    }

    public void Dispose()
    {
        _plain?.Dispose();
        _vertices?.Dispose();
        _shader?.Dispose();
    }

    private void Build()
    {
        // Set even if nothing comes of it, so that an empty mesh isn't read again at each drawing.
        _isBuilt = true;
        var indices = mesh.Indices;
        if (texture == Texture.White && Look is null)
        {
            List<int> others = [];
            _plain = PlainShape.Read(mesh, others);
            if (_plain is not null)
                indices = CollectionsMarshal.AsSpan(others);
        }
        if (indices.Length == 0)
            return;
        var vertices = mesh.Vertices;
        // One point for each index, as no indices are handed on: a quad's 4 vertices become 6
        // points.
        var points = new SKPoint[indices.Length];
        var places = new SKPoint[indices.Length];
        var colors = new SKColor[indices.Length];
        var repeats = false;
        for (var i = 0; i < indices.Length; i++)
        {
            ref var vertex = ref vertices[indices[i]];
            points[i] = new(vertex.Position.X, vertex.Position.Y);
            // From shares counted from below to pixels counted from above: (0.25, 1) in a texture
            // of 200 by 100 becomes (50, 0).
            places[i] = new(vertex.Uv.X * texture.Width, (1 - vertex.Uv.Y) * texture.Height);
            colors[i] = Shade(vertex.Color).ToSkia();
            repeats |= vertex.Uv.X is < 0 or > 1 || vertex.Uv.Y is < 0 or > 1;
        }
        _vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, points, places, colors);
        // A single vertex outside 0 to 1 makes the texture repeat for the whole mesh.
        _shader = texture.ToShader(repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp, Look);
    }
}
