using System.Globalization;

namespace Brisko.Core.Util;

public static class CultureUtil
{
    /// <summary>Throws for a code that names no known culture.</summary>
    public static CultureInfo GetCultureInfo(string languageCode) =>
        CultureInfo.GetCultureInfo(languageCode, predefinedOnly: true);

    /// <summary>Singles and doubles are written with 7 and 15 digits, so that 0.1 + 0.2 reads 0.3.</summary>
    internal static string TextOf(object? value, CultureInfo culture) =>
        value switch
        {
            double number => number.ToString("G15", culture),
            float number => number.ToString("G7", culture),
            _ => Convert.ToString(value, culture) ?? string.Empty,
        };
}
