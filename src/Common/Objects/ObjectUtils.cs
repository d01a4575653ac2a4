/*
 * Turns values of unknown type into typed ones by matching the runtime type first and parsing a
 * text second. GetPid builds on GetLong; nothing here converts between number types.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Common.Objects;

/// <summary>Reads loosely typed values. Numbers and flags may be texts as well; what is no such value gives none.</summary>
public static class ObjectUtils
{
    /// <summary>
    /// A boxed long gives null even if it would fit, since a type pattern doesn't convert.
    /// </summary>
    public static int? GetInt(object? memberValue) =>
        memberValue switch
        {
            int number => number,
            string text when StringUtil.TryParseInvariant(text, out int number) => number,
            _ => null,
        };

    /// <summary>
    /// Likewise a boxed int gives null, while the text "5" gives 5.
    /// </summary>
    public static long? GetLong(object? memberValue) =>
        memberValue switch
        {
            long number => number,
            string text when StringUtil.TryParseInvariant(text, out long number) => number,
            _ => null,
        };

    /// <summary>
    /// A ready Pid passes through; otherwise whatever GetLong accepts is wrapped, so "42" gives the
    /// Pid of 42.
    /// </summary>
    public static Pid? GetPid(object? memberValue) =>
        memberValue is Pid player ? player
        : GetLong(memberValue) is { } number ? new Pid(number)
        : null;

    /// <summary>
    /// Case doesn't matter but the word must be exact: "TRUE" gives true, "1" and " true" give
    /// null.
    /// </summary>
    public static bool? GetBool(object? memberValue) =>
        memberValue switch
        {
            bool flag => flag,
            string text when text.Equals("true", StringComparison.OrdinalIgnoreCase) => true,
            string text when text.Equals("false", StringComparison.OrdinalIgnoreCase) => false,
            _ => null,
        };

    /// <summary>
    /// Doesn't format other types: the number 5 gives null, not "5".
    /// </summary>
    public static string? GetString(object? memberValue) => memberValue as string;

    /// <returns>The zero member for a text that stands for none.</returns>
    public static T GetEnum<T>(object? memberValue)
        where T : struct, Enum => memberValue is T member ? member : (memberValue as string).StringEnumOrDefault<T>();
}
