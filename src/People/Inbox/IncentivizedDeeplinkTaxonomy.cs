/*
 * Turns the course of a present from a link into counts: the link itself, the grant, and how the
 * claim ended. IncentivizedDeeplinkUIManager makes the calls as it passes these points.
 */
namespace Lexaloo.People;

/// <summary>What is counted of presents that links bring.</summary>
public static class IncentivizedDeeplinkTaxonomy
{
    private const string Counter = "incentivized_deeplink";

    public static void TrackIncentivizedDeepLinkAction(DeepLinkParameters link) =>
        Counters.Count(Counter, link.LxKingdom, link.LxPhylum, link.LxClass, link.LxFamily);

    /// <summary>
    /// Counts the package once, then each line of it with its quantity as the value. A package of
    /// 50 coins and 2 consumables gives three counts, the last two being "coins" with 50 and
    /// "boosts" with 2. No list of products counts as an empty one.
    /// </summary>
    public static void TrackIncentivizedDeepLinkGrant(GrantPackageResponse granted, string? campaign)
    {
        Counters.Count("flows", "reward_dialog", "grant", "deeplink", granted.RewardPackage, campaign);
        foreach (var line in granted.PackageProducts ?? [])
            Counters.Count(
                "flows",
                "deeplink",
                GetProductType(line.ProductType.Value),
                line.ProductIdentifier,
                granted.RewardPackage,
                value: line.Quantity
            );
    }

    public static void TrackIncentivizedDeepLinkClaimSuccess(string? campaign) =>
        Counters.Count(Counter, "dialog", "claimed", family: campaign);

    public static void TrackIncentivizedDeepLinkClaimFailed(GrantFailureReason reason, string? campaign) =>
        Counters.Count(Counter, "dialog", "fail", $"{reason}", campaign);

    /// <summary>
    /// A type without a group is counted under its own enum name.
    /// </summary>
    private static string GetProductType(CoinProductType type) =>
        type switch
        {
            CoinProductType.Coin => "coins",
            CoinProductType.Consumable => "boosts",
            CoinProductType.ProfileFrame or CoinProductType.StackingExpiry or CoinProductType.Tileset => "cosmetics",
            _ => $"{type}",
        };
}
