namespace Lexaloo.Store;

/// <summary>What is counted of the store in the browser.</summary>
public static class QStoreTaxonomy
{
    /// <param name="errorCause">"noauth" or "badurl"; none when it opens.</param>
    public static void TrackBounceAuth(string? errorCause) =>
        Counters.Count("webstore", "bounce_auth", errorCause is null ? "success" : "failure", errorCause);

    public static void TrackOfferGranted(string package) => Counters.Count("webstore", "offer_granted", package);

    public static void TrackQStoreCellEvent(string action, string origin) =>
        Counters.Count("iap_quick_hits", action, origin, "qstore");
}
