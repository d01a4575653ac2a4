using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>Greys become three colours and what lies between them.</summary>
/// <param name="Greys">Where the three colours stand, from 0 for black to 1 for white.</param>
internal readonly record struct Recolouring(Color Dark, Color Mid, Color Light, Vector3 Greys)
{
    public static Recolouring? Of(Material? material)
    {
        if (material is not { Shader: Shader.Recolour })
            return null;
        var greys = material.NumbersOf("_GrayScaleRange") ?? new(0, 0.5f, 1, 1);
        return new(
            material.ColorOf("_DarkColor") ?? Color.Black,
            material.ColorOf("_MidColor") ?? new(128, 128, 128),
            material.ColorOf("_LightColor") ?? Color.White,
            new(greys.X, greys.Y, greys.Z)
        );
    }

    public Color At(float grey) =>
        grey < Greys.Y
            ? Color.Lerp(Dark, Mid, ShareOf(grey, Greys.X, Greys.Y))
            : Color.Lerp(Mid, Light, ShareOf(grey, Greys.Y, Greys.Z));

    /// <summary>Changes an image that nobody has drawn yet.</summary>
    public unsafe void Apply(SKImage image)
    {
        Span<Color> colors = stackalloc Color[256];
        for (var grey = 0; grey < colors.Length; grey++)
            colors[grey] = At(grey / 255f);
        using var map = image.PeekPixels();
        var pixels = new Span<byte>((void*)map.GetPixels(), map.BytesSize);
        for (var i = 0; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i + 3];
            if (alpha == 0)
                continue;
            // What is half transparent is stored half as bright.
            var color = colors[Math.Min(pixels[i + 1] * 255 / alpha, 255)];
            pixels[i] = (byte)(color.B * alpha / 255);
            pixels[i + 1] = (byte)(color.G * alpha / 255);
            pixels[i + 2] = (byte)(color.R * alpha / 255);
        }
    }

    private static float ShareOf(float value, float from, float to) =>
        to > from ? Math.Clamp((value - from) / (to - from), 0, 1)
        : value < to ? 0
        : 1;
}
