/*
 * Sends the counts for offers made after an ad. View, click, dismiss and purchase all go through
 * Count, which files them under one flow and marks each with whether the experiment predicts the
 * order. Only a view also carries the cooldowns.
 */
namespace Lexaloo.Store;

/// <summary>What is counted of offers after a card.</summary>
public static class AfterAdOffersTaxonomy
{
    private static ExvoResult? Optimization =>
        ModelRoot.Instance?.Find<ExvoManager>()?.GetOptimization(ExvoOptimizations.AfterAdOffers);

    private static bool IsOrderPredicted => Optimization.IsOn("dd_prediction_enabled");

    /// <summary>With the pauses after offers, where their order is predicted.</summary>
    public static void TrackAfterAdOfferView(string offerId, string packageId)
    {
        // Null means that no order is predicted, and then value and milestone stay null too. A
        // prediction without cooldowns gives an empty dictionary instead.
        var pauses = IsOrderPredicted
            ? Optimization?.GetJSONVariable<Dictionary<string, int>>("dd_cooldowns") ?? []
            : null;
        // The value is this offer's own cooldown, the milestone all of them: {a: 60, b: 90}
        // becomes "[a, 60]-[b, 90]".
        Count(
            "view",
            offerId,
            packageId,
            pauses?.TryGetValue(offerId, out var pause) == true ? pause : null,
            pauses is null ? null : string.Join('-', pauses)
        );
    }

    public static void TrackAfterAdOfferClick(string offerId, string packageId) => Count("click", offerId, packageId);

    public static void TrackAfterAdOfferDismiss(string offerId, string packageId) =>
        Count("dismiss", offerId, packageId);

    public static void TrackAfterAdOfferPurchase(string offerId, string packageId) =>
        Count("purchase", offerId, packageId);

    private static void Count(
        string phylum,
        string offerId,
        string packageId,
        long? value = null,
        string? milestone = null
    ) =>
        Counters.Count(
            "flows",
            "after_ad_offer",
            phylum,
            offerId,
            IsOrderPredicted ? "dd_enabled" : "dd_disabled",
            packageId,
            value,
            milestone
        );
}
