/*
 * Reads attribute text as numbers, colours, references and matrices. The number readers all end in
 * ToNumber, and text that can't be read becomes an exception from Wrong, which names the line and
 * the element.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Lightbox;

internal static class SvgValues
{
    private static readonly char[] Separators = [' ', ',', '\t', '\r', '\n'];

    /// <summary>
    /// Finds only attributes without a namespace, so a prefixed one gives null.
    /// </summary>
    public static string? Text(this XElement element, string name) => element.Attribute(name)?.Value;

    /// <summary>
    /// The fallback is for a missing attribute only; one that is there but unreadable throws.
    /// </summary>
    public static float Number(this XElement element, string name, float otherwise = 0) =>
        element.Text(name) is { } text ? element.ToNumber(text) : otherwise;

    /// <summary>
    /// Empty entries are dropped, so "0, 5" gives two numbers and an empty text gives none.
    /// </summary>
    public static float[] Numbers(this XElement element, string text) =>
        [.. text.Split(Separators, StringSplitOptions.RemoveEmptyEntries).Select(number => element.ToNumber(number))];

    /// <summary>A number, or a percentage as a share.</summary>
    public static float ToNumber(this XElement element, string text)
    {
        var percent = text.EndsWith('%');
        var digits = percent ? text.AsSpan(..^1) : text;
        // The invariant culture keeps "0.5" the same number on machines that write a decimal
        // comma. "50%" gives 0.5.
        if (float.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            return percent ? value / 100 : value;
        throw element.Wrong($"\"{text}\" is no number");
    }

    public static SKColor ToColor(this XElement element, string text) =>
        text switch
        {
            // The graphic that shows the picture gives the colour.
            "currentColor" or "white" => SKColors.White,
            "black" => SKColors.Black,
            _ when SKColor.TryParse(text, out var color) => color,
            _ => throw element.Wrong($"\"{text}\" is no colour"),
        };

    /// <summary>The id in "url(#id)".</summary>
    public static string? Reference(string? text) => text is ['u', 'r', 'l', '(', '#', .. var id, ')'] ? id : null;

    /// <summary>
    /// Steps combine so that the last one written acts first: "translate(10 0) scale(2)" takes x =
    /// 3 to 6 and then to 16. An empty text gives the identity.
    /// </summary>
    public static SKMatrix ToMatrix(this XElement element, string text)
    {
        var all = SKMatrix.Identity;
        foreach (var step in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var parts = step.Split('(');
            if (parts.Length != 2)
                throw element.Wrong($"\"{text}\" is no transform");
            // Trimming removes a comma left over between two steps. SVG lists a matrix by columns
            // and SKMatrix takes rows, hence the order a, c, e, b, d, f.
            var next = (parts[0].Trim(Separators), element.Numbers(parts[1])) switch
            {
                ("translate", [var x]) => SKMatrix.CreateTranslation(x, 0),
                ("translate", [var x, var y]) => SKMatrix.CreateTranslation(x, y),
                ("scale", [var both]) => SKMatrix.CreateScale(both, both),
                ("scale", [var x, var y]) => SKMatrix.CreateScale(x, y),
                ("rotate", [var degrees]) => SKMatrix.CreateRotationDegrees(degrees),
                ("rotate", [var degrees, var x, var y]) => SKMatrix.CreateRotationDegrees(degrees, x, y),
                ("matrix", [var a, var b, var c, var d, var e, var f]) => new SKMatrix(a, c, e, b, d, f, 0, 0, 1),
                _ => throw element.Wrong($"\"{text}\" is no transform"),
            };
            all = all.PreConcat(next);
        }
        return all;
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so callers can write throw inside an
    /// expression.
    /// </summary>
    public static FormatException Wrong(this XElement element, string problem) =>
        new($"line {((IXmlLineInfo)element).LineNumber}: <{element.Name.LocalName}>: {problem}");
}
