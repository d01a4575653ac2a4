/*
 * Converts between the app's languages, locale texts such as "pt_BR" and the short texts used in
 * keys and addresses. The current language comes from the selected locale by way of
 * GetCurrentLocaleCode, on which the other parts of LocUtils rely too. Two fallbacks differ: a
 * Locale in a language without a member counts as English, while an unknown locale text gives
 * Invalid.
 */
using Brisko.Content.QLocalization;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Common.Localisation;

public static partial class LocUtils
{
    /// <summary>
    /// Read in both directions: by text in GetLocaleCodeFromLocale, by language in GetLocaleOf. The
    /// latter takes the first match, so a second region for one language would never be its answer.
    /// </summary>
    private static readonly Dictionary<string, LocaleCode> CodesOfLocales = new()
    {
        ["de_DE"] = LocaleCode.DE,
        ["en_US"] = LocaleCode.EN,
        ["es_ES"] = LocaleCode.ES,
        ["fr_FR"] = LocaleCode.FR,
        ["it_IT"] = LocaleCode.IT,
        ["pt_BR"] = LocaleCode.PT,
    };

    /// <summary>
    /// The keys are also what Languages returns, so an entry here adds a language to that list.
    /// </summary>
    private static readonly Dictionary<LocaleCode, string> OwnNames = new()
    {
        [LocaleCode.DE] = "Deutsch",
        [LocaleCode.EN] = "English",
        [LocaleCode.ES] = "Español",
        [LocaleCode.FR] = "Français",
        [LocaleCode.IT] = "Italiano",
        [LocaleCode.PT] = "Português",
    };

    /// <summary>All in which there are games.</summary>
    public static IReadOnlyCollection<LocaleCode> Languages => OwnNames.Keys;

    /// <summary>What those who speak a language call it.</summary>
    public static string GetOwnLanguageName(LocaleCode localeCode) => OwnNames.GetValueOrDefault(localeCode, "");

    /// <returns>None for a language that the app doesn't have.</returns>
    public static string? GetLocaleOf(LocaleCode localeCode) =>
        CodesOfLocales.FirstOrDefault(locale => locale.Value == localeCode).Key;

    /// <returns>The language of the locale where the app has it; else English.</returns>
    public static string GetLanguageName(Locale locale) => GetLocaleCode(locale).GetLanguageName();

    public static string GetCurrentLanguageCode() => GetCurrentLocaleCode().GetLanguageName();

    public static string GetEnglishLanguageCode() => LocaleCode.EN.GetLanguageName();

    /// <summary>
    /// Asks the selector anew on each call, so a change of language shows at once.
    /// </summary>
    public static LocaleCode GetCurrentLocaleCode() =>
        Packages is null ? LocaleCode.EN : GetLocaleCode(Packages.LocaleSelector.CurrentLocale);

    /// <summary>
    /// True before start-up as well, so SuffixAddressWithLoc then adds no suffix.
    /// </summary>
    public static bool IsEnglishLocale() => GetCurrentLocaleCode() == LocaleCode.EN;

    /// <param name="locale">Language and region, as "pt_BR".</param>
    public static LocaleCode GetLocaleCodeFromLocale(string? locale) =>
        locale is null ? LocaleCode.Invalid : CodesOfLocales.GetValueOrDefault(locale);

    /// <returns>The key of the language's name.</returns>
    public static string GetLanguageDisplayLocKey(LocaleCode localeCode) =>
        (localeCode == LocaleCode.EN ? "language_display_name_merged_" : "language_display_name_")
        + localeCode.GetLanguageName();

    /// <summary>
    /// Goes by the language alone, whatever the region: "de-AT" gives DE just as "de-DE" does.
    /// </summary>
    private static LocaleCode GetLocaleCode(Locale locale) =>
        StringEnumExtensions.TryParseStringEnum<LocaleCode>(locale.Culture.TwoLetterISOLanguageName, out var code)
            ? code
            : LocaleCode.EN;
}
