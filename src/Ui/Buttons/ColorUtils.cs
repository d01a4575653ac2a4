using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Reckons with colours as people see them: hue, saturation and lightness, each from 0 to 1.</summary>
public static class ColorUtils
{
    /// <summary>A shade darker.</summary>
    public static Color GetButtonPressedColor(Color color) => BlendForeground(color, Color.Black.WithAlpha(0.2f));

    public static Color BlendForeground(Color background, Color foreground) =>
        Color.Lerp(background, foreground, foreground.A / 255f) with
        {
            A = 255,
        };

    public static Color AddLuminance(Color color, float amount)
    {
        var (hue, saturation, lightness) = RGBToHSL(color);
        return HSLToRGB(hue, saturation, Math.Clamp(lightness + amount, 0, 1));
    }

    public static (float Hue, float Saturation, float Lightness) RGBToHSL(Color color)
    {
        var (r, g, b) = (color.R / 255f, color.G / 255f, color.B / 255f);
        var (most, least) = (Math.Max(r, Math.Max(g, b)), Math.Min(r, Math.Min(g, b)));
        var range = most - least;
        var lightness = (most + least) / 2;
        if (range == 0)
            return (0, 0, lightness);
        var hue =
            most == r ? (g - b) / range
            : most == g ? 2 + (b - r) / range
            : 4 + (r - g) / range;
        return ((hue + 6) % 6 / 6, (most - lightness) / Math.Min(lightness, 1 - lightness), lightness);
    }

    public static Color HSLToRGB(float hue, float saturation, float lightness)
    {
        var reach = saturation * Math.Min(lightness, 1 - lightness);
        return new(Channel(0), Channel(8), Channel(4));

        // Each colour is full for a third of the circle, and fades on both sides.
        byte Channel(float shift)
        {
            var at = (shift + hue * 12) % 12;
            var value = lightness - reach * Math.Max(-1, Math.Min(Math.Min(at - 3, 9 - at), 1));
            return (byte)MathF.Round(value * 255);
        }
    }

    /// <summary>How bright a colour is to the eye, from 0 to 1.</summary>
    public static float GetRGBLuminance(Color color) =>
        (0.2126f * color.R + 0.7152f * color.G + 0.0722f * color.B) / 255;
}
