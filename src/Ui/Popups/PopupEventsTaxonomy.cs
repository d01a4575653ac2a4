using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class PopupEventsTaxonomy
{
    public static void TrackPopup(string popupContentKey, string popupTriggerKey, long popupOrder, long? gameId) =>
        Counters.Count(
            "popup_manager",
            popupContentKey,
            popupTriggerKey,
            "view",
            value: popupOrder,
            attribute: gameId is null ? null : $"{gameId}"
        );
}
