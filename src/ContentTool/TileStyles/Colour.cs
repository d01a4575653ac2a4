using System.Globalization;

namespace Lexaloo.ContentTool;

/// <summary>Written as "#461F13".</summary>
internal readonly record struct Colour(int Red, int Green, int Blue)
{
    /// <summary>Of what is drawn by it, from 0 for black to 1 for white, as the eye sees it.</summary>
    private double Luminance => 0.2126 * Linear(Red) + 0.7152 * Linear(Green) + 0.0722 * Linear(Blue);

    public bool IsLight => Luminance > 0.5;

    /// <returns>None for another text.</returns>
    public static Colour? Read(string? text) =>
        text is ['#', .. { Length: 6 } digits]
        && int.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgb)
            ? new(rgb >> 16, (rgb >> 8) & 255, rgb & 255)
            : null;

    /// <summary>From 1 for the same colour to 21; small text can be read from 4.5 on.</summary>
    public double ContrastTo(Colour other)
    {
        var (one, two) = (Luminance + 0.05, other.Luminance + 0.05);
        return Math.Max(one, two) / Math.Min(one, two);
    }

    public Colour Darker(double share) =>
        new((int)(Red * (1 - share)), (int)(Green * (1 - share)), (int)(Blue * (1 - share)));

    public override string ToString() => $"#{Red:X2}{Green:X2}{Blue:X2}";

    private static double Linear(int part) =>
        part / 255.0 is var share && share <= 0.04045 ? share / 12.92 : Math.Pow((share + 0.055) / 1.055, 2.4);
}
