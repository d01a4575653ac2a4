namespace Lexaloo.Store;

/// <summary>What is counted of the offers of others.</summary>
public static class TapjoyOfferwallTaxonomy
{
    /// <param name="origin">The card: "main_store" or "mini_store".</param>
    public static void TrackOfferwall(string action, string origin) =>
        Counters.Count("offerwall", action, origin, "offerwall_button");

    public static void TrackOfferwallDailyCalendarClick() =>
        Counters.Count("daily_calendar", "click", "offerwall_button");

    public static void TrackOfferwallGrantDialog() => Counters.Count("offerwall", "view", "grant_dialog");
}
