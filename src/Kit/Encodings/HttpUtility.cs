using System.Collections.Specialized;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Text;
using WebHttpUtility = System.Web.HttpUtility;

namespace Brisko.Core.Util;

/// <summary>Encodes and decodes what stands in web addresses and pages. What is no escape stays as it is.</summary>
public static class HttpUtility
{
    /// <summary>
    /// Names in any letter case with all their values; a value without a name has null for one. Queries copied out of a
    /// page, where &amp; is written &amp;amp;, are understood too.
    /// </summary>
    public static NameValueCollection ParseQueryString(string query, Encoding? encoding = null) =>
        WebHttpUtility.ParseQueryString(WebUtility.HtmlDecode(query), encoding ?? Encoding.UTF8);

    [return: NotNullIfNotNull(nameof(str))]
    public static string? UrlDecode(string? str, Encoding? e = null) =>
        WebHttpUtility.UrlDecode(str, e ?? Encoding.UTF8);

    [return: NotNullIfNotNull(nameof(str))]
    public static string? UrlEncode(string? str, Encoding? e = null) =>
        WebHttpUtility.UrlEncode(str, e ?? Encoding.UTF8);

    [return: NotNullIfNotNull(nameof(s))]
    public static string? HtmlDecode(string? s) => WebUtility.HtmlDecode(s);
}
