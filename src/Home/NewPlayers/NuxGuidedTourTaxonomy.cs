using System.Globalization;

namespace Lexaloo.Home;

/// <summary>What is counted of a new player's first dialog.</summary>
public static class NuxGuidedTourTaxonomy
{
    public static void TrackStartGameDialogView(int preselected, NuxStartGameDialogUIManager offer) =>
        Track("view", offer, preselected);

    public static void TrackStartGameDialogClick(int selected, NuxStartGameDialogUIManager offer) =>
        Track("click", offer, selected);

    public static void TrackStartGameDialogDismiss(int selected, NuxStartGameDialogUIManager offer) =>
        Track("dismiss", offer, selected);

    public static void TrackConfirmationDialogDismiss() => Track("confirm_dismiss");

    public static void TrackConfirmationDialogCancel() => Track("cancel_dismiss");

    public static void TrackFbConnectCell() => Track("connect_fb");

    private static void Track(string kingdom, NuxStartGameDialogUIManager offer, int count) =>
        Track(
            kingdom,
            offer.GetUserTypes(),
            count.ToString(CultureInfo.InvariantCulture),
            offer.ShowFbConnect ? "with_fb_connect" : "without_fb_connect"
        );

    private static void Track(string kingdom, string? userTypes = null, string? count = null, string? ways = null) =>
        Counters.Count("nux_start_game_dialog", kingdom, "cold_launch", userTypes, count, ways);
}
