using SkiaSharp;

namespace Lightbox.Typesetting;

/// <summary>The glyphs of a whole text, ready to be drawn in any colour.</summary>
internal sealed class TextPicture
{
    // Pictures reach a little above capitals and below the baseline.
    private const float PictureTop = 0.95f;
    private const float PictureSide = 1.15f;

    private readonly List<(SKTextBlob Glyphs, Color? Color)> _layers = [];
    private readonly List<(string Name, SKRect Place)> _pictures = [];

    // The blobs are shared by whoever shows the same text, so the collector frees them.
    public TextPicture(PlacedLine[] lines)
    {
        var pieces = lines.SelectMany(line => line.Pieces).ToList();
        foreach (
            var layer in pieces
                .Where(placed => placed.Piece.Glyphs.Length > 0)
                .GroupBy(placed => placed.Piece.Style.Color)
        )
        {
            using var builder = new SKTextBlobBuilder();
            foreach (var placed in layer)
                Add(builder, placed);
            if (builder.Build() is { } glyphs)
                _layers.Add((glyphs, layer.Key));
        }
        foreach (var (piece, x, baseline, size) in pieces)
            if (piece.Item.Picture is { } name)
            {
                var left = x + (piece.Width - PictureSide) / 2 * size;
                var place = SKRect.Create(left, baseline - PictureTop * size, PictureSide * size, PictureSide * size);
                _pictures.Add((name, place));
            }

        Bounds = SKRect.Empty;
        foreach (var (glyphs, _) in _layers)
            Bounds = Union(Bounds, glyphs.Bounds);
        foreach (var (_, place) in _pictures)
            Bounds = Union(Bounds, place);
    }

    /// <summary>Everything that is drawn lies in here, outlines aside.</summary>
    public SKRect Bounds { get; }

    /// <param name="color">For all letters that have no colour of their own; its alpha holds for everything.</param>
    /// <param name="outline">Drawn below the letters, reaching out by <paramref name="width"/>.</param>
    public void Paint(SKCanvas canvas, SKPaint paint, IPictureSource? pictures, Color color, Color outline, float width)
    {
        if (width > 0 && outline.A > 0)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeJoin = SKStrokeJoin.Round;
            paint.StrokeWidth = width * 2;
            foreach (var (glyphs, _) in _layers)
                Draw(glyphs, outline with { A = (byte)(outline.A * color.A / 255) });
            paint.Style = SKPaintStyle.Fill;
        }
        foreach (var (glyphs, own) in _layers)
            Draw(glyphs, own is { } other ? other with { A = (byte)(other.A * color.A / 255) } : color);
        foreach (var (name, place) in _pictures)
            pictures?.Paint(canvas, name, place, color.A);

        void Draw(SKTextBlob glyphs, Color with)
        {
            paint.Color = new SKColor(with.R, with.G, with.B, with.A);
            canvas.DrawText(glyphs, 0, 0, paint);
        }
    }

    private static void Add(SKTextBlobBuilder builder, PlacedPiece placed)
    {
        var piece = placed.Piece;
        using var font = piece.Item.Face.Sized(placed.Size, piece.Style.Bold, piece.Style.Italic);
        var points = new SKPoint[piece.Places.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = new SKPoint(
                placed.X + piece.Places[i].X * placed.Size,
                placed.Baseline + piece.Places[i].Y * placed.Size
            );
        builder.AddPositionedRun(piece.Glyphs, font, points);
    }

    private static SKRect Union(SKRect a, SKRect b) => a.IsEmpty ? b : SKRect.Union(a, b);
}
