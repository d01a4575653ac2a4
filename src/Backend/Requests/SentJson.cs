using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Reads single values of what clients send, which may be anything.</summary>
internal static class SentJson
{
    /// <param name="path">As "device.store".</param>
    /// <returns>None where no text or number stands.</returns>
    public static string? TextAt(this JToken token, string path) => ToText(token.SelectToken(path));

    /// <summary>The texts and numbers of an array.</summary>
    public static IEnumerable<string> TextsAt(this JToken token, string path) =>
        (token.SelectToken(path) as JArray)?.Select(ToText).OfType<string>() ?? [];

    /// <summary>For what is only looked at: as much as stands at its start.</summary>
    public static string Start(this string text, int most) => text.Length > most ? text[..most] : text;

    private static string? ToText(JToken? token) =>
        token is JValue { Value: { } value } ? Convert.ToString(value, CultureInfo.InvariantCulture) : null;
}
