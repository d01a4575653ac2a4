using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class PopupEventsTaxonomy
{
    public static void TrackPopup(string popupContentKey, string popupTriggerKey, long popupOrder, long? gameId) =>
        ModelRoot
            .Instance?.Find<IAnalyticsManager>()
            ?.LogCounterEvent(
                "popup_manager",
                popupOrder,
                popupContentKey,
                popupTriggerKey,
                "view",
                attribute: gameId is null ? null : $"{gameId}"
            );
}
