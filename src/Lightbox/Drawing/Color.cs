/*
 * Holds a colour as four bytes, reads and writes it as hex text, and tints or blends it.
 * Arithmetic on channels goes through three private helpers that round to the nearest byte, so
 * repeated use doesn't drift darker as cutting off would.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Lightbox;

/// <summary>A colour of four bytes, written #RRGGBB or #RRGGBBAA.</summary>
[Written("#RRGGBB or #RRGGBBAA")]
public readonly record struct Color(byte R, byte G, byte B, byte A = 255) : IParsable<Color>
{
    public static Color White => new(255, 255, 255);
    public static Color Black => new(0, 0, 0);
    /// <summary>
    /// White without alpha, so that a blend from it to white changes only the alpha and passes
    /// through no grey.
    /// </summary>
    public static Color Clear => new(255, 255, 255, 0);

    public Color WithAlpha(float alpha) => this with { A = ToByte(alpha) };

    /// <summary>Each channel as a share of the other's: what a tint does.</summary>
    public static Color operator *(Color a, Color b) =>
        new(Share(a.R, b.R), Share(a.G, b.G), Share(a.B, b.B), Share(a.A, b.A));

    public static Color Lerp(Color from, Color to, float share) =>
        new(
            Between(from.R, to.R, share),
            Between(from.G, to.G, share),
            Between(from.B, to.B, share),
            Between(from.A, to.A, share)
        );

    public static Color Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var color)
            ? color
            : throw new FormatException($"\"{text}\" is no colour: write #RRGGBB or #RRGGBBAA.");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Color result)
    {
        result = default;
        if (text is not { Length: 7 or 9 } || text[0] != '#')
            return false;
        if (!uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // Six digits carry no alpha: they move up a byte and get a full one, so #FF8000 becomes
        // FF8000FF.
        if (text.Length == 7)
            value = value << 8 | 0xFF;
        result = new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    /// <summary>
    /// Leaves out a full alpha, which reading fills in again.
    /// </summary>
    public override string ToString() => A == 255 ? $"#{R:X2}{G:X2}{B:X2}" : $"#{R:X2}{G:X2}{B:X2}{A:X2}";

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);

    /// <summary>
    /// Adding 127 rounds to the nearest: 255 leaves the other channel as it is, and 128 * 128 gives
    /// 64.
    /// </summary>
    private static byte Share(byte a, byte b) => (byte)((a * b + 127) / 255);

    /// <summary>
    /// The clamp also catches shares outside 0 to 1, and 255.5 at the upper end.
    /// </summary>
    private static byte Between(byte from, byte to, float share) =>
        (byte)Math.Clamp(from + (to - from) * share + 0.5f, 0, 255);
}
