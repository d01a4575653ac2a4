using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

internal static class PurchaseTracking
{
    /// <summary>Counts a step of a purchase, in the group of events that is named.</summary>
    /// <param name="phylum">How the step went.</param>
    /// <param name="milestone">To which purchase, or which start of the app, it belongs.</param>
    public static void LogStep(
        this TrackServiceBase trackService,
        string kingdom,
        string phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? milestone = null,
        long? value = 1
    )
    {
        var name = kingdom == "finishPurchase" ? "finish_purchase" : kingdom;
        trackService.LogEvent(
            new TrackEventBuilder($"count.iap_{name}", "1.0.0")
                .Datum("counter", "inAppPurchase")
                .Datum("value", value)
                .In(new Taxonomy(kingdom, phylum, clazz, family, genus))
                .Datum("milestone", milestone)
                .Build()
        );
    }
}
