/*
 * Sends the counts of the first ads-free offer under one name. View, click and dismissal name the
 * dialog; the start doesn't, as it is counted only after a completed purchase.
 */
namespace Lexaloo.Store;

/// <summary>What is counted of the first offer of days without ads.</summary>
public static class NewUserAdsFreePackageTaxonomy
{
    private const string Dialog = "ads_free_dialog_overlay";

    public static void TrackAdsFreeSessionStart() => Count("start");

    public static void TrackAdsFreeDialogView() => Count("view", Dialog);

    public static void TrackAdsFreeDialogClick() => Count("click", Dialog);

    public static void TrackAdsFreeDialogDismiss() => Count("dismiss", Dialog);

    private static void Count(string kingdom, string? phylum = null) =>
        Counters.Count("new_user_ads_free", kingdom, phylum);
}
