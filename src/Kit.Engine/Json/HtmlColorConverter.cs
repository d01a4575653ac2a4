/*
 * Converts colours to and from JSON strings. Read passes a string to TryParse, which takes hex
 * digits after a # or else a colour name; for anything that fails it logs an error with the JSON
 * path and returns null.
 */
using Brisko.Core.QLogger;
using Lightbox;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Writes colours as #RRGGBB or #RRGGBBAA, and also reads short forms and the names that web pages use.</summary>
public sealed class HtmlColorConverter : OptionalValueConverter<Color>
{
    protected override void Write(JsonWriter writer, Color value) => writer.WriteValue(value.ToString());

    protected override Color? Read(JsonReader reader, JsonSerializer serializer)
    {
        if (reader.Value is not string text)
        {
            Log<HtmlColorConverter>.Error(
                "Color converter does not support \"{0}\" of type {1} encountered at path {2}.",
                reader.Value,
                reader.Value?.GetType().FullName,
                reader.Path
            );
            return null;
        }
        if (TryParse(text, out var color))
            return color;
        Log<HtmlColorConverter>.Error(
            "Unsupported html color value \"{0}\" encountered at path {1}.",
            text,
            reader.Path
        );
        return null;
    }

    /// <summary>
    /// A JSON null leaves the colour as it was.
    /// </summary>
    protected override Color ReadNull(JsonReader reader, Color existingValue) => existingValue;

    private static bool TryParse(string text, out Color color)
    {
        // "#1af" has its digits doubled to "#11aaff", and "#1af8" becomes "#11aaff88". Other
        // lengths go to Color.TryParse unchanged.
        if (text.StartsWith('#'))
        {
            // #RGB stands for #RRGGBB.
            var digits = text.Length is 4 or 5
                ? string.Concat(text[1..].Select(digit => new string(digit, 2)))
                : text[1..];
            return Color.TryParse($"#{digits}", null, out color);
        }
        // FromName doesn't throw on an unknown name, so the check below has to tell. It also turns
        // away system colours such as "Control", which depend on the desktop.
        var named = System.Drawing.Color.FromName(text);
        color = new Color(named.R, named.G, named.B, named.A);
        return named is { IsKnownColor: true, IsSystemColor: false };
    }
}
