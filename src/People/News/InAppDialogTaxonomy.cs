namespace Lexaloo.People;

/// <summary>What is counted of dialogs that the back end describes.</summary>
public static class InAppDialogTaxonomy
{
    /// <param name="action">"view", "click" or "dismiss".</param>
    /// <param name="offer">The package that it tells of.</param>
    public static void Track(string action, string? dialog, string? offer)
    {
        if (offer is null)
            Counters.Count("flows", "in_app_dialog", action, dialog);
        else
            Counters.Count("offers_iad", action, "popup", dialog, offer);
    }

    public static void TrackPurchaseClick(string? dialog, string? package) =>
        Counters.Count("flows", "in_app_dialog", "purchase", dialog, genus: package);
}
