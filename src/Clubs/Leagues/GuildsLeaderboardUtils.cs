/*
 * Reads tier names and turns them into what the screens show: names, numerals, picture references
 * and tooltip lines. A tier is cut at its hyphens to find the league, and its last character is
 * read for the number; the texts and pictures of a tier build on those two results. Names and
 * pictures go through the theme key that GuildsDLCSystem makes from the league, and a null key
 * leads to an empty text or no picture. Nothing is kept between calls.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>What the name of a tier says, such as "club-silver-2".</summary>
public static class GuildsLeaderboardUtils
{
    /// <summary>
    /// Joins a league and its numeral so that a line break cannot part them.
    /// </summary>
    private const char NoBreak = '\u00A0';

    private static readonly string[] Numerals = ["I", "II", "III", "IV", "V", "VI", "VII"];

    /// <returns>Empty when there is none.</returns>
    public static string GetLeagueFromRawTier(string? rawTier) => rawTier?.Split('-').ElementAtOrDefault(1) ?? "";

    /// <returns>-1 when there is none.</returns>
    public static int GetTierNumberFromRawTier(string? rawTier) =>
        rawTier is [.., >= '0' and <= '9' and var digit] ? digit - '0' : -1;

    /// <summary>
    /// Tier 1 stands at index 0, so "club-silver-2" reads index 1 and gives "II". A number outside
    /// 1 to 7 gives an empty string, which covers the -1 of a name without a final digit.
    /// </summary>
    public static string GetRomanNumeral(int tierNumber) => Numerals.ElementAtOrDefault(tierNumber - 1) ?? "";

    /// <summary>"Silver league"</summary>
    public static string GetLocalizedLeague(string league) => GetLeagueText(league, "league_name");

    /// <summary>"Silver II", where there is little room.</summary>
    public static string GetShortTier(string? rawTier) =>
        string.IsNullOrEmpty(rawTier)
            ? ""
            : $"{GetLeagueText(GetLeagueFromRawTier(rawTier), "league_short")}{NoBreak}{GetRomanNumeral(GetTierNumberFromRawTier(rawTier))}";

    /// <summary>"Silver league II"</summary>
    public static string GetFormattedLeagueAndTier(string? rawTier) =>
        string.IsNullOrEmpty(rawTier)
            ? ""
            : $"{GetLocalizedLeague(GetLeagueFromRawTier(rawTier))}{NoBreak}{GetRomanNumeral(GetTierNumberFromRawTier(rawTier))}";

    /// <param name="assetName">"badge", "shield_base" or "shield_ribbon".</param>
    public static AssetRef<object>? GetTierAsset(string? rawTier, string assetName = "badge") =>
        GetTierNumberFromRawTier(rawTier) > 0
            ? GetLeagueAsset(GetLeagueFromRawTier(rawTier), $"tier_{GetTierNumberFromRawTier(rawTier)}_{assetName}")
            : null;

    /// <summary>Of the whole league there is a "badge".</summary>
    public static AssetRef<object>? GetLeagueAsset(string league, string assetName) =>
        GuildsDLCSystem.GenerateThemeKey(league) is { } theme ? new($"{theme}/{assetName}") : null;

    /// <summary>What a place wins, line by line.</summary>
    public static IReadOnlyList<TooltipListData> Explain(
        IReadOnlyDictionary<string, GuildLeaderboardRewardTierRankData> rewards
    ) => [.. rewards.SelectMany(static reward => Explain(reward.Key, reward.Value))];

    /// <summary>
    /// A reward whose roll definition has a preview gives a line for each previewed item, and its
    /// product name and quantity are then left out. Any other reward becomes a single line with the
    /// coin picture, the product's text and the quantity.
    /// </summary>
    private static IEnumerable<TooltipListData> Explain(string product, GuildLeaderboardRewardTierRankData reward) =>
        reward.RollDefinition is { RollPreview: { } preview }
            ? preview.Select(static item => item.HintLine)
            :
            [
                new(
                    AssetRef.Of("pictures/clubs/coin"),
                    LocMain.Key("mystery_box_item_description"),
                    new Dictionary<string, object?>
                    {
                        ["item_name"] = LocMain.Text(product),
                        ["item_amount_value"] = reward.Quantity,
                    }
                ),
            ];

    /// <summary>
    /// Empty, never null, when the league has no theme key or while LocUtils.Packages is null.
    /// </summary>
    private static string GetLeagueText(string league, string key) =>
        GuildsDLCSystem.GenerateThemeKey(league) is { } theme ? LocUtils.Packages?.Translator.T(theme, key) ?? "" : "";
}
