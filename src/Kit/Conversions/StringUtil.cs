/*
 * Turns numbers into text and back with the invariant culture. The TryParseInvariant overloads
 * return false for null or malformed text and leave 0 in the result; ParseInt builds on the int
 * one and gives the caller's default instead.
 */
using System.Globalization;

namespace Brisko.Core.Util;

/// <summary>Reads and writes numbers whatever the player's locale.</summary>
public static class StringUtil
{
    public static string ToStringInvariant(object? o) => ConvertInvariant.ToString(o);

    public static int ParseInt(string? s, int defaultValue) =>
        TryParseInvariant(s, out int number) ? number : defaultValue;

    public static bool TryParseInvariant(string? s, out int result) =>
        int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out result);

    public static bool TryParseInvariant(string? s, out long result) =>
        long.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out result);

    /// <summary>
    /// A comma counts as a group separator here, so "1,5" reads as 15.
    /// </summary>
    public static bool TryParseInvariant(string? s, out float result) =>
        float.TryParse(s, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out result);

    public static bool TryParseInvariant(string? s, out double result) =>
        double.TryParse(s, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out result);
}
