using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>A drawing that is sharp at every size; may be painted on any thread.</summary>
internal sealed class VectorDrawing(SKPicture picture, Vector2 size, Edges border)
{
    public Vector2 Size => size;
    public Edges Border => border;

    /// <summary>Parts that have names, in its own units and y downward.</summary>
    public IReadOnlyDictionary<string, SKRect> Views { get; init; } = new Dictionary<string, SKRect>();

    /// <summary>Paints the part <paramref name="source"/> (y downward, in the drawing's units) over the whole image.</summary>
    public void Paint(SKCanvas canvas, SKRect source, int width, int height)
    {
        canvas.Scale(width / source.Width, height / source.Height);
        canvas.Translate(-source.Left, -source.Top);
        canvas.DrawPicture(picture);
    }
}
