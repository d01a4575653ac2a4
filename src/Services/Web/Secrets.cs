using System.Text.RegularExpressions;
using Brisko.Core.JsonUtil;

namespace Brisko.Core.Net;

/// <summary>Takes out of requests and answers what no log may show.</summary>
internal static partial class Secrets
{
    public const string Redacted = "[Redacted]";

    // What the names of headers with credentials end with.
    private static readonly string[] SecretHeaders = ["Authorization", "Token", "Cookie"];

    /// <summary>A copy of the headers with the credentials hidden.</summary>
    public static Dictionary<string, object?> HideInHeaders(IEnumerable<KeyValuePair<string, string>>? headers) =>
        (headers ?? []).ToDictionary(
            header => header.Key,
            object? (header) =>
                SecretHeaders.Any(end => header.Key.EndsWith(end, StringComparison.OrdinalIgnoreCase))
                    ? Redacted
                    : header.Value
        );

    public static string HideInUrl(string url) => TokenInQuery().Replace(url, "${name}" + Redacted);

    /// <summary>Any text but JSON stays as it is.</summary>
    public static string? HideInText(string? text) =>
        text?.TrimStart() is ['{' or '[', ..]
            ? Json.Deserialize(text) is { } value
                ? Json.Serialize(HideInJson(value))
                : Redacted
            : text;

    /// <summary>Hides the secrets in a parsed value, in the value itself, and hands it back.</summary>
    public static object? HideInJson(object? value)
    {
        switch (value)
        {
            case Dictionary<string, object?> map:
                foreach (var (key, member) in map)
                    map[key] = Hide(key, member);
                break;
            case List<object?> list:
                foreach (var element in list)
                    HideInJson(element);
                break;
        }
        return value;
    }

    /// <summary>Hides a value that the key calls a secret, any e-mail address, and the secrets in any other value.</summary>
    public static object? Hide(string key, object? value) =>
        key is "secret" or "pin" or "password" or "auth_code" or "INAPP_PURCHASE_DATA" or "inapp_signed_data"
        || key.EndsWith("token", StringComparison.OrdinalIgnoreCase)
        // Whoever has them has what was paid for.
        || key.Contains("receipt", StringComparison.OrdinalIgnoreCase)
        || key.Contains("signature", StringComparison.OrdinalIgnoreCase)
        || value is string text && text.Contains('@')
            ? Redacted
            : HideInJson(value);

    [GeneratedRegex("(?<name>[?&][^=&]*token=)[^&#]*", RegexOptions.IgnoreCase)]
    private static partial Regex TokenInQuery();
}
