using System.Collections.Frozen;
using System.Text.RegularExpressions;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.EXVO;

/// <summary>The codes by which the service names the errors of T: NOT_FOUND for NotFound.</summary>
internal static partial class ErrorCodes<T>
    where T : struct, Enum
{
    private static readonly FrozenDictionary<string, T> ErrorsByCode = Enum.GetValues<T>()
        .ToFrozenDictionary(error => WordEnd().Replace(error.ToString(), "_").ToUpperInvariant());

    /// <summary>The longest first, since some codes are the beginning of others.</summary>
    public static IReadOnlyList<KeyValuePair<string, T>> All { get; } =
    [.. ErrorsByCode.OrderByDescending(entry => entry.Key.Length)];

    /// <summary>Reads an object with a code and a message.</summary>
    public static ErrorInfo<T> Read(Dictionary<string, object?> error, T unknownValue) =>
        GetError(
            CollectionsUtil.GetStringOrThrow(error, "code"),
            CollectionsUtil.GetStringOrThrow(error, "message"),
            unknownValue
        );

    public static ErrorInfo<T> GetError(string code, string message, T unknownValue) =>
        ErrorsByCode.TryGetValue(code, out var known)
            ? new(known, message)
            : new(
                unknownValue,
                "Exception parsing error code.",
                exception: new InvalidDataException($"Unknown code {code}: {message}")
            );

    [GeneratedRegex("(?<=.)(?=[A-Z])")]
    private static partial Regex WordEnd();
}
