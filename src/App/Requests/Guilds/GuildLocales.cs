/*
 * Turns a club's country into the comma-separated locales parameter that GuildsService sends when
 * a club is created or edited.
 */
namespace Lexaloo.App;

/// <summary>The languages in which a club of a country is kept.</summary>
internal static class GuildLocales
{
    private const string Default = "en_GB";

    private static readonly Dictionary<string, string> Countries = new()
    {
        ["EG"] = "ar_EG",
        ["DK"] = "da_DK",
        ["DE"] = "de_DE",
        ["IN"] = "en_IN",
        ["ES"] = "es_ES",
        ["FI"] = "fi_FI",
        ["FR"] = "fr_FR",
        ["ID"] = "id_ID",
        ["IT"] = "it_IT",
        ["JP"] = "ja_JP",
        ["KR"] = "ko_KR",
        ["NO"] = "no_NO",
        ["NL"] = "nl_NL",
        ["PL"] = "pl_PL",
        ["BR"] = "pt_BR",
        ["RU"] = "ru_RU",
        ["SE"] = "sv_SE",
        ["TH"] = "th_TH",
        ["TR"] = "tr_TR",
        ["CN"] = "zh_CN",
        ["TW"] = "zh_TW",
    };

    /// <summary>
    /// English comes first for every country: "DE" gives "en_GB,de_DE", while a code outside the
    /// table gives "en_GB" alone. The lookup minds case, so "de" counts as unknown.
    /// </summary>
    public static string Of(string country) =>
        Countries.TryGetValue(country, out var locale) ? $"{Default},{locale}" : Default;
}
