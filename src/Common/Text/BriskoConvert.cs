using System.Globalization;
using Brisko.Core.Util;

namespace Lexaloo.Common.Text;

/// <summary>Writes numbers and identifiers for analytics, logs and requests, whatever the player's language.</summary>
public static class BriskoConvert
{
    public static string ToStringInvariant(object? o) => ConvertInvariant.ToString(o);

    public static string ToStringInvariant(IFormattable formattable, string format) =>
        formattable.ToString(format, CultureInfo.InvariantCulture);
}
