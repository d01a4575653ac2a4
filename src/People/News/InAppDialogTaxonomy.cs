namespace Lexaloo.People;

/// <summary>What is counted of dialogs that the back end describes.</summary>
public static class InAppDialogTaxonomy
{
    private const string Counter = "in_app_dialog";

    public static void TrackView(string? dialog) => Counters.Count(Counter, "view", clazz: dialog);

    public static void TrackCTAClickOrDialogDismissed(string? dialog, bool isDismissed) =>
        Counters.Count(Counter, isDismissed ? "dismiss" : "click", clazz: dialog);

    public static void TrackPurchaseClick(string? dialog, string? package) =>
        Counters.Count(Counter, "click", "purchase", dialog, package);
}
