using System.Globalization;

namespace Brisko.Core.Util;

/// <summary>
/// Converts loosely typed values whatever the player's locale. Null gives the default value; what can't be converted
/// throws, as <see cref="Convert"/> does.
/// </summary>
public static class ConvertInvariant
{
    public static long ToInt64(object? value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

    public static int ToInt32(object? value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    public static ulong ToUInt64(object? value) => Convert.ToUInt64(value, CultureInfo.InvariantCulture);

    public static double ToDouble(object? value) => Convert.ToDouble(value, CultureInfo.InvariantCulture);

    public static decimal ToDecimal(object? value) => Convert.ToDecimal(value, CultureInfo.InvariantCulture);

    public static bool ToBoolean(object? value) => Convert.ToBoolean(value, CultureInfo.InvariantCulture);

    public static char ToChar(object? value) => Convert.ToChar(value, CultureInfo.InvariantCulture);

    /// <summary>Singles and doubles are written with 7 and 15 digits, so that 0.1 + 0.2 reads 0.3.</summary>
    public static string ToString(object? value) =>
        value switch
        {
            double number => number.ToString("G15", CultureInfo.InvariantCulture),
            float number => number.ToString("G7", CultureInfo.InvariantCulture),
            _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? string.Empty,
        };
}
