using Lexaloo.App;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public static class StreaksTaxonomy
{
    private const string Counter = "streaks";

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackInfoDialogView(string context) => TrackDialogView(context, "normal");

    public static void TrackExpiringDialogView(string context) => TrackDialogView(context, "expiring");

    public static void TrackStreakInfoButtonPress() =>
        Analytics?.LogCounterEvent(Counter, kingdom: "streaks_dialog", phylum: "dialog", genus: "click");

    public static void TrackStreakWidgetPress(bool isEog, bool isExpiring, int days, HqxId? player) =>
        Analytics?.LogCounterEvent(
            Counter,
            days,
            "streaks_icon",
            isEog ? "end_of_game_screen" : "gamelist",
            player?.ToString(),
            isExpiring ? "expiring" : "normal",
            "click"
        );

    public static void TrackStreakFtueViewed() => Analytics?.LogCounterEvent(Counter, kingdom: "ftue", genus: "view");

    private static void TrackDialogView(string context, string clazz) =>
        Analytics?.LogCounterEvent(Counter, kingdom: "streaks_dialog", phylum: context, clazz: clazz, genus: "view");
}
