using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// What pictures are made of: pixels, or a drawing that is sharp at every size and counts one pixel a unit. Places in
/// it are shares of its size, from the lower left corner.
/// </summary>
public sealed class Texture : StageItem
{
    private const int Fineness = 4;
    internal const int MostPixels = 100_000_000;

    private readonly SKImage? _pixels;
    private readonly VectorDrawing? _drawing;
    private SKImage? _fine;

    internal Texture(string name, SKImage pixels)
    {
        Name = name;
        _pixels = pixels;
        (Width, Height) = (pixels.Width, pixels.Height);
    }

    internal Texture(string name, VectorDrawing drawing)
    {
        Name = name;
        _drawing = drawing;
        (Width, Height) = ((int)MathF.Ceiling(drawing.Size.X), (int)MathF.Ceiling(drawing.Size.Y));
    }

    public static Texture White { get; } = FromPixels("white", 1, 1, [Color.White]);

    public override string Name { get; set; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>The edges that a drawing asks to keep when it is stretched.</summary>
    internal Edges Border => _drawing?.Border ?? default;

    /// <summary>It may be rendered on any thread.</summary>
    internal bool IsDrawing => _drawing is not null;

    /// <summary>The parts that a drawing names.</summary>
    internal IEnumerable<Sprite> Parts =>
        from view in _drawing?.Views ?? new Dictionary<string, SKRect>()
        let part = view.Value
        select new Sprite(view.Key, this, new(part.Left, Height - part.Bottom, part.Width, part.Height));

    // A drawing's own pixels are that many times finer than it counts.
    private SKImage Natural =>
        _pixels ?? (_fine ??= Render(new(0, 0, Width, Height), Width * Fineness, Height * Fineness));

    /// <summary>Reads a drawing or a picture.</summary>
    /// <param name="mostPixels">That a picture may have.</param>
    /// <exception cref="FormatException">The drawing is damaged.</exception>
    /// <exception cref="InvalidDataException">The picture is damaged or too large, or there is none.</exception>
    public static Texture Read(string name, Stream file, int mostPixels = MostPixels) =>
        FileContent.ReadTexture(name, file, mostPixels);

    /// <summary>Reads a PNG, JPEG or WebP file; null when it is none, is damaged, or would fill the memory.</summary>
    public static Texture? Decode(string name, ReadOnlySpan<byte> file, int mostPixels = MostPixels)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > mostPixels)
            return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var bitmap = new SKBitmap(info);
        return codec.GetPixels(info, bitmap.GetPixels()) == SKCodecResult.Success ? new(name, Freeze(bitmap)) : null;
    }

    /// <summary>Rows from the lowest to the highest, each from left to right.</summary>
    public static Texture FromPixels(string name, int width, int height, ReadOnlySpan<Color> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, width * height);
        using var bitmap = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        for (var i = 0; i < pixels.Length; i++)
            bitmap.SetPixel(i % width, height - 1 - i / width, pixels[i].ToSkia());
        return new(name, Freeze(bitmap));
    }

    /// <summary>The colour at a place, mixed from the four pixels around it.</summary>
    public Color Sample(Vector2 place)
    {
        if (IsDestroyed)
            return Color.Clear;
        using var map = Natural.PeekPixels();
        var at =
            Vector2.Clamp(place, Vector2.Zero, Vector2.One) * new Vector2(map.Width, map.Height) - new Vector2(0.5f);
        var (x, y) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
        Color Pixel(int x, int y) =>
            map.GetPixelColor(Math.Clamp(x, 0, map.Width - 1), map.Height - 1 - Math.Clamp(y, 0, map.Height - 1))
                .ToColor();
        var lower = Color.Lerp(Pixel(x, y), Pixel(x + 1, y), at.X - x);
        var upper = Color.Lerp(Pixel(x, y + 1), Pixel(x + 1, y + 1), at.X - x);
        return Color.Lerp(lower, upper, at.Y - y);
    }

    public override void Destroy()
    {
        if (IsDestroyed || this == White)
            return;
        IsDestroyed = true;
        _pixels?.Dispose();
        _fine?.Dispose();
    }

    /// <summary>A part of it, in pixels from the lower left corner, made into an image of exactly this size.</summary>
    /// <param name="turn">Degrees by which it is turned, in an image that is as much larger as that needs.</param>
    /// <param name="pixels">Of that size, to be used up.</param>
    internal SKImage Render(Area part, int width, int height, int turn = 0, SKBitmap? pixels = null)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        var wide = (int)MathF.Ceiling(width * MathF.Abs(cos) + height * MathF.Abs(sin));
        var high = (int)MathF.Ceiling(width * MathF.Abs(sin) + height * MathF.Abs(cos));
        using var bitmap = pixels ?? new SKBitmap(wide, high, SKColorType.Bgra8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            if (turn != 0)
            {
                canvas.RotateDegrees(-turn, wide / 2f, high / 2f);
                canvas.Translate((wide - width) / 2f, (high - height) / 2f);
                canvas.ClipRect(SKRect.Create(width, height), SKClipOperation.Intersect, antialias: true);
            }
            var source = SKRect.Create(part.X, Height - part.Top, part.Width, part.Height);
            if (_drawing is not null)
                _drawing.Paint(canvas, source, width, height);
            else if (!IsDestroyed)
                canvas.DrawImage(_pixels, source, SKRect.Create(width, height), Smooth(source, width, height), null);
        }
        return Freeze(bitmap);
    }

    /// <summary>A pattern for triangles, whose places count in this texture's pixels.</summary>
    internal SKShader ToShader(SKShaderTileMode mode, Recolouring? look)
    {
        using var recoloured = look is null ? null : Render(new(0, 0, Width, Height), Natural.Width, Natural.Height);
        if (recoloured is not null)
            look!.Value.Apply(recoloured);
        var natural = recoloured ?? Natural;
        var matrix = SKMatrix.CreateScale((float)Width / natural.Width, (float)Height / natural.Height);
        return natural.ToShader(mode, mode, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), matrix);
    }

    // Shrinking by much needs every pixel to count.
    private static SKSamplingOptions Smooth(SKRect source, int width, int height) =>
        source.Width == width && source.Height == height ? new(SKFilterMode.Nearest)
        : source.Width > width * 1.5f || source.Height > height * 1.5f ? new(SKFilterMode.Linear, SKMipmapMode.Linear)
        : new(SKCubicResampler.Mitchell);

    private static SKImage Freeze(SKBitmap bitmap)
    {
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
