namespace Brisko.Core.Util;

/// <summary>Takes the queries of addresses apart and adds to them, with their escapes as they are.</summary>
public static class UriUtils
{
    /// <summary>The pairs of the query, which may be separated by semicolons too. Null for an address that isn't whole.</summary>
    public static List<KeyValuePair<string, string>>? GetQueryInfoList(Uri? uri) =>
        uri is { IsAbsoluteUri: true } ? SplitQuery(uri.Query) : null;

    /// <param name="query">With or without its question mark.</param>
    public static List<KeyValuePair<string, string>> SplitQuery(string query) =>
        [
            .. from pair in query.Trim('?').Split(['&', ';'])
            let parts = pair.Split('=', 2, StringSplitOptions.RemoveEmptyEntries)
            where parts.Length > 0
            select KeyValuePair.Create(parts[0], parts.ElementAtOrDefault(1) ?? string.Empty),
        ];

    public static Uri? AddQueryInfoList(Uri? uri, IReadOnlyCollection<KeyValuePair<string, string?>>? list)
    {
        if (uri == null || list is not { Count: > 0 })
            return uri;
        var builder = new UriBuilder(uri);
        var before = builder.Query.Length > 1 ? $"{builder.Query}&" : "?";
        builder.Query = before + string.Join('&', list.Select(pair => $"{pair.Key}={pair.Value}"));
        return builder.Uri;
    }
}
