using SkiaSharp;

namespace Lightbox.Typesetting;

/// <summary>The glyphs of a whole text, ready to be drawn in any colour.</summary>
internal sealed class TextPicture
{
    // Pictures reach a little above capitals and below the baseline.
    private const float PictureTop = 0.95f;
    private const float PictureSide = 1.15f;

    // What is drawn keeps its shape and gets white.
    private static readonly SKPaint Whitener = new()
    {
        ColorFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn),
    };

    private static readonly SKPaint Brush = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    // Letters with a colour of their own lie apart. The blobs are shared by all who show the same text, so the
    // collector frees them.
    private readonly List<(SKTextBlob Glyphs, Color? Color)> _layers = [];

    public TextPicture(PlacedLine[] lines)
    {
        // One layer for each colour, in the order in which they appear.
        var colors = new List<Color?>();
        foreach (var line in lines)
        foreach (var placed in line.Pieces)
        {
            if (placed.Piece.Item.Picture is { } picture)
                Add(picture, placed);
            else if (!colors.Contains(placed.Piece.Style.Color))
                colors.Add(placed.Piece.Style.Color);
        }
        foreach (var color in colors)
            if (Letters(lines, color) is { } glyphs)
            {
                _layers.Add((glyphs, color));
                Bounds = Union(Bounds, glyphs.Bounds);
            }
    }

    public List<(Texture Picture, SKRect Place)> Pictures { get; } = [];

    /// <summary>Everything that is drawn lies in here, an outline aside.</summary>
    public SKRect Bounds { get; private set; }

    /// <param name="color">For the letters that have none of their own.</param>
    /// <param name="alpha">Of everything.</param>
    public void Fill(SKCanvas canvas, Color color, float alpha)
    {
        Brush.Style = SKPaintStyle.Fill;
        foreach (var (glyphs, own) in _layers)
            Draw(canvas, glyphs, own ?? color, alpha);
    }

    /// <summary>White letters that get their colour later, with the weight that letters of that colour have.</summary>
    public void FillWhite(SKCanvas canvas, Color later)
    {
        Brush.Style = SKPaintStyle.Fill;
        foreach (var (glyphs, own) in _layers)
        {
            var saved = own is null ? canvas.SaveLayer(Whitener) : canvas.Save();
            Draw(canvas, glyphs, own ?? later, 1);
            canvas.RestoreToCount(saved);
        }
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

    private static SKTextBlob? Letters(PlacedLine[] lines, Color? color)
    {
        using var builder = new SKTextBlobBuilder();
        foreach (var line in lines)
        foreach (var (piece, x, baseline, size) in line.Pieces)
        {
            if (piece.Glyphs.Length == 0 || piece.Style.Color != color)
                continue;
            using var font = piece.Item.Face.Sized(size, piece.Style.Bold, piece.Style.Italic);
            var points = new SKPoint[piece.Places.Length];
            for (var i = 0; i < points.Length; i++)
                points[i] = new SKPoint(x + piece.Places[i].X * size, baseline + piece.Places[i].Y * size);
            builder.AddPositionedRun(piece.Glyphs, font, points);
        }
        return builder.Build();
    }

    private void Add(Texture picture, PlacedPiece placed)
    {
        var side = PictureSide * placed.Size;
        var left = placed.X + (placed.Piece.Width - PictureSide) / 2 * placed.Size;
        var place = SKRect.Create(left, placed.Baseline - PictureTop * placed.Size, side, side);
        Pictures.Add((picture, place));
        Bounds = Union(Bounds, place);
    }

    private static SKRect Union(SKRect a, SKRect b) => a.IsEmpty ? b : SKRect.Union(a, b);
}
