using SkiaSharp;

namespace Lightbox.Typesetting;

/// <summary>The glyphs of a whole text, ready to be drawn in any colour.</summary>
internal sealed class TextPicture
{
    // Pictures reach a little above capitals and below the baseline.
    private const float PictureTop = 0.95f;
    private const float PictureSide = 1.15f;

    private static readonly SKPaint Brush = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    // Letters with a colour of their own lie apart. The blobs are shared by all who show the same text, so the
    // collector frees them.
    private readonly List<(SKTextBlob Glyphs, Color? Color)> _layers = [];

    public TextPicture(PlacedLine[] lines)
    {
        var pieces = lines.SelectMany(line => line.Pieces).ToList();
        var letters = pieces.Where(placed => placed.Piece.Glyphs.Length > 0);
        foreach (var layer in letters.GroupBy(placed => placed.Piece.Style.Color))
        {
            using var builder = new SKTextBlobBuilder();
            foreach (var placed in layer)
                Add(builder, placed);
            if (builder.Build() is { } glyphs)
                _layers.Add((glyphs, layer.Key));
        }
        foreach (var (piece, x, baseline, size) in pieces)
            if (piece.Item.Picture is { } picture)
            {
                var left = x + (piece.Width - PictureSide) / 2 * size;
                var place = SKRect.Create(left, baseline - PictureTop * size, PictureSide * size, PictureSide * size);
                Pictures.Add((picture, place));
            }

        foreach (var (glyphs, _) in _layers)
            Bounds = Union(Bounds, glyphs.Bounds);
        foreach (var (_, place) in Pictures)
            Bounds = Union(Bounds, place);
    }

    public List<(Texture Picture, SKRect Place)> Pictures { get; } = [];

    /// <summary>Everything that is drawn lies in here, an outline aside.</summary>
    public SKRect Bounds { get; }

    /// <param name="color">For the letters that have none of their own.</param>
    /// <param name="alpha">Of everything.</param>
    public void Fill(SKCanvas canvas, Color color, float alpha)
    {
        Brush.Style = SKPaintStyle.Fill;
        foreach (var (glyphs, own) in _layers)
            Draw(canvas, glyphs, own ?? color, alpha);
    }

    /// <summary>Belongs below the letters, out of which it reaches by <paramref name="width"/>.</summary>
    public void Outline(SKCanvas canvas, Color color, float width, float alpha)
    {
        Brush.Style = SKPaintStyle.Stroke;
        Brush.StrokeWidth = width * 2;
        foreach (var (glyphs, _) in _layers)
            Draw(canvas, glyphs, color, alpha);
    }

    private static void Draw(SKCanvas canvas, SKTextBlob glyphs, Color color, float alpha)
    {
        Brush.Color = color.WithAlpha(color.A / 255f * alpha).ToSkia();
        canvas.DrawText(glyphs, 0, 0, Brush);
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
