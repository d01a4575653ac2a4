using System.Globalization;

namespace Lexaloo.Common.Localisation;

public static class CultureInfoExtension
{
    /// <returns>The language whose rules apply: English, unless the culture is one that the game is made for.</returns>
    public static LocaleCode GetSystemLanguage(this CultureInfo info) =>
        LocUtils.GetLocaleCodeFromLocale(info.Name.Replace('-', '_')) is var code and not LocaleCode.Invalid
            ? code
            : LocaleCode.EN;
}
