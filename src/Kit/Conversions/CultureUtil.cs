using System.Globalization;

namespace Brisko.Core.Util;

public static class CultureUtil
{
    /// <summary>Throws for a code that names no known culture.</summary>
    public static CultureInfo GetCultureInfo(string languageCode) =>
        CultureInfo.GetCultureInfo(languageCode, predefinedOnly: true);
}
