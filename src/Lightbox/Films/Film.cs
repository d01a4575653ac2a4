using SkiaSharp;

namespace Lightbox;

/// <summary>Moving pictures and their sound. Only the picture shown last is in memory as pixels.</summary>
public sealed class Film : IDisposable
{
    private const int Nothing = -1;

    private readonly SKCodec _codec;
    private readonly SKCodecFrameInfo[] _pictures;
    private readonly float[] _ends;
    private readonly SKBitmap _pixels;
    private int _drawn = Nothing;

    private Film(string name, SKCodec codec, SoundClip? sound)
    {
        (Name, _codec, Sound, _pictures) = (name, codec, sound, codec.FrameInfo);
        _ends = new float[_pictures.Length];
        for (var i = 0; i < _ends.Length; i++)
            Seconds = _ends[i] = Seconds + _pictures[i].Duration / 1000f;
        _pixels = new(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
    }

    public string Name { get; }
    public int Width => _pixels.Width;
    public int Height => _pixels.Height;
    public float Seconds { get; }
    public SoundClip? Sound { get; }

    /// <param name="pictures">An animated WebP file.</param>
    /// <exception cref="InvalidDataException">It is damaged, holds a single picture, or would fill the memory.</exception>
    public static Film Read(string name, Stream pictures, SoundClip? sound = null)
    {
        using var data = SKData.Create(pictures);
        var codec = SKCodec.Create(data);
        if (codec is { FrameCount: > 1 } && (long)codec.Info.Width * codec.Info.Height <= Texture.MostPixels)
            return new(name, codec, sound);
        codec?.Dispose();
        throw new InvalidDataException($"{name} is no film");
    }

    public void Dispose()
    {
        _codec.Dispose();
        _pixels.Dispose();
    }

    /// <summary>The number of the picture that shows at a time, from 0 on.</summary>
    internal int PictureAt(float seconds)
    {
        var found = Array.BinarySearch(_ends, seconds);
        return Math.Min(found < 0 ? ~found : found + 1, _ends.Length - 1);
    }

    /// <summary>When it gives way to the next one.</summary>
    internal float EndOf(int picture) => _ends[picture];

    /// <returns>None when its data are damaged.</returns>
    internal Texture? Draw(int picture)
    {
        // Most pictures change a part of the one before, which is at hand while the film runs on.
        var before = _drawn >= _pictures[picture].RequiredFrame && _drawn < picture ? _drawn : Nothing;
        if (_drawn != picture)
        {
            _drawn = Nothing;
            var options = new SKCodecOptions(picture, before);
            if (_codec.GetPixels(_pixels.Info, _pixels.GetPixels(), _pixels.RowBytes, options) != SKCodecResult.Success)
                return null;
            _drawn = picture;
        }
        return new(Name, SKImage.FromPixelCopy(_pixels.Info, _pixels.GetPixels(), _pixels.RowBytes));
    }
}
