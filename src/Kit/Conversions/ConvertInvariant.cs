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

    public static string ToString(object? value) => CultureUtil.TextOf(value, CultureInfo.InvariantCulture);
}
