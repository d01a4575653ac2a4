/*
 * Counts one view per popup that has shown, with its running number as the value and its subject,
 * which may be null, as the attribute.
 */
using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class PopupEventsTaxonomy
{
    public static void TrackPopup(string popupContentKey, string popupTriggerKey, long popupOrder, string? subject) =>
        Counters.Count(
            "popup_manager",
            popupContentKey,
            popupTriggerKey,
            "view",
            value: popupOrder,
            attribute: subject
        );
}
