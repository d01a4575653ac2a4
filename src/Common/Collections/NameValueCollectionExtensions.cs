using System.Collections.Specialized;
using System.Diagnostics.CodeAnalysis;

namespace Lexaloo.Common.Collections;

/// <summary>For the parameters of requests.</summary>
public static class NameValueCollectionExtensions
{
    public static bool IsEmpty([NotNullWhen(false)] this NameValueCollection? parameters) =>
        parameters is null or { Count: 0 };

    /// <returns>A collection of the caller's own, with all values of each key.</returns>
    public static NameValueCollection Instantiate(this NameValueCollection? parameters) =>
        parameters is null ? [] : new NameValueCollection(parameters);
}
