/*
 * Translates countries and states between codes, English names and names in the current language.
 * The protocol database gives the English names and the translator the local ones;
 * GetAllLocalizedToEnglishCountryNames joins the two into one static dictionary, kept until the
 * language changes. The lookups by local name go through it: GetCountryEnglishName reads it, and
 * GetCountryCode then searches the database for the country with that English name.
 */
using System.Globalization;
using Lexaloo.Common.Configuration;

namespace Lexaloo.Common.Localisation;

public static partial class LocUtils
{
    private const string CountryNameLocalizationKey = "country_name_key_";
    private const string LocCountryPackage = "Main";

    // Stands for players of all countries.
    private const string InternationalCountryCode = "ZZ";

    private static readonly Dictionary<string, string> LocalizedCountryNameAndEnglishName = [];
    /// <summary>
    /// The language in which the dictionary was filled; it means something only while the
    /// dictionary has entries.
    /// </summary>
    private static LocaleCode _cachedLocaleCode;

    /// <summary>
    /// IDs of countries are in upper case, so "de" is looked up as "DE".
    /// </summary>
    public static string? GetEnglishDisplayNameForCountryCode(string countryCode) =>
        Packages?.ProtoDB.GetDataByTypeAndId<ProtoCountryInfo>(countryCode.ToUpperInvariant())?.CountryName;

    /// <summary>
    /// Unlike a country's code, this one goes into the ID unchanged: "CA" gives "state_code_CA".
    /// </summary>
    public static string? GetUSStateDisplayNameForCode(string stateCode) =>
        Packages?.ProtoDB.GetDataByTypeAndId<ProtoStateInfo>($"state_code_{stateCode}")?.StateName;

    /// <summary>
    /// Translation keys end in lower case: "DE" gives "country_name_key_de".
    /// </summary>
    public static string? GetCountryLocalizedDisplayName(string countryCode) =>
        Packages?.Translator.T(LocCountryPackage, CountryNameLocalizationKey + countryCode.ToLowerInvariant());

    /// <summary>The English names of the countries by their names in the current language.</summary>
    public static IReadOnlyDictionary<string, string> GetAllLocalizedToEnglishCountryNames()
    {
        // Names of another language must go first, or the count below would pass them off as
        // current.
        if (_cachedLocaleCode != GetCurrentLocaleCode())
            LocalizedCountryNameAndEnglishName.Clear();
        // An empty dictionary doesn't count as filled, so a call before start-up doesn't stop a
        // later one from filling it. Callers get the shared instance itself, which a later call
        // may clear.
        if (LocalizedCountryNameAndEnglishName.Count > 0 || Packages is null)
            return LocalizedCountryNameAndEnglishName;

        foreach (var (code, country) in Packages.ProtoDB.GetDataByType<ProtoCountryInfo>())
        {
            if (code == InternationalCountryCode || string.IsNullOrEmpty(country.CountryName))
                continue;
            // Two countries may have one name in a language: the first one keeps it.
            if (GetCountryLocalizedDisplayName(code) is { Length: > 0 } name)
                LocalizedCountryNameAndEnglishName.TryAdd(name, country.CountryName);
        }
        _cachedLocaleCode = GetCurrentLocaleCode();
        return LocalizedCountryNameAndEnglishName;
    }

    public static List<string> GetAllLocalizedCountryNamesSorted()
    {
        // The language's own rules decide the order: by plain character codes "Österreich" would
        // come after "Zypern".
        var culture = Packages?.LocaleSelector.CurrentLocale.Culture ?? CultureInfo.InvariantCulture;
        return
        [
            .. GetAllLocalizedToEnglishCountryNames().Keys.Order(StringComparer.Create(culture, ignoreCase: false)),
        ];
    }

    /// <returns>None for a name that is no country's in the current language.</returns>
    public static string? GetCountryCode(string localizedCountryString) =>
        GetCountryEnglishName(localizedCountryString) is { Length: > 0 } name
            ? Packages
                ?.ProtoDB.GetDataByType<ProtoCountryInfo>()
                .FirstOrDefault(country => country.Value.CountryName == name)
                .Key
            : null;

    /// <returns>Nothing for a name that is no country's in the current language.</returns>
    public static string GetCountryEnglishName(string localizedCountryString) =>
        GetAllLocalizedToEnglishCountryNames().GetValueOrDefault(localizedCountryString) ?? "";
}
