using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Home;

/// <summary>What is counted of a new player's first dialog.</summary>
public static class NuxGuidedTourTaxonomy
{
    public static void TrackStartGameDialogView(int preselected, string userTypes) =>
        Track("view", userTypes, preselected);

    public static void TrackStartGameDialogClick(int selected, string userTypes) => Track("click", userTypes, selected);

    public static void TrackStartGameDialogDismiss(int selected, string userTypes) =>
        Track("dismiss", userTypes, selected);

    public static void TrackConfirmationDialogDismiss() => Track("confirm_dismiss");

    public static void TrackConfirmationDialogCancel() => Track("cancel_dismiss");

    private static void Track(string kingdom, string? userTypes = null, int? count = null) =>
        Counters.Count(
            "nux_start_game_dialog",
            kingdom,
            "cold_launch",
            userTypes,
            count?.ToString(CultureInfo.InvariantCulture),
            count is null ? null : "without_fb_connect"
        );
}
