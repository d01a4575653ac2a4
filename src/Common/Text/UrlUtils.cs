using System.Text.RegularExpressions;
using Brisko.Core.Util;

namespace Lexaloo.Common.Text;

public static class UrlUtils
{
    // What players type must not be able to keep the game busy. After a point without a blank, one capital begins a sentence,
    // unless its word goes on as an address does.
    private static readonly Regex Url = new(
        @"://|\b[Ww]{3}\.\w|[\w-]\.(\p{Ll}{2}|\p{Lu}{2}|\p{Lu}\p{Ll}+[/.]\w)",
        RegexOptions.CultureInvariant | RegexOptions.NonBacktracking
    );

    /// <summary>Whether there is an address anywhere in the text. Rather too often than too seldom.</summary>
    public static bool ContainsUrl(string? text) => !string.IsNullOrEmpty(text) && Url.IsMatch(text);

    public static bool IsUrl(string? url) => Uri.IsWellFormedUriString(url, UriKind.Absolute);

    /// <summary>Whether content lies there that is to be downloaded.</summary>
    public static bool IsRemoteBundleUrl(Uri? uri) =>
        uri is not null
        && uri.Scheme.StartsWith("http", StringComparison.Ordinal)
        && uri.AbsoluteUri.EndsWith(".bundle", StringComparison.Ordinal);

    public static bool IsRemoteBundleUrl(string? text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var uri) && IsRemoteBundleUrl(uri);

    /// <summary>The names and values of a query in their order, as they are encoded.</summary>
    public static List<KeyValuePair<string, string>> GetQueryInfoList(string? query) =>
        UriUtils.SplitQuery(query ?? "");
}
