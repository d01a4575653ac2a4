/*
 * Counts what players see and press of streaks, all under one counter. Both dialog views go
 * through TrackDialogView and differ only in clazz, "normal" or "expiring".
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public static class StreaksTaxonomy
{
    private const string Counter = "streaks";

    public static void TrackInfoDialogView(string context) => TrackDialogView(context, "normal");

    public static void TrackExpiringDialogView(string context) => TrackDialogView(context, "expiring");

    public static void TrackStreakInfoButtonPress() =>
        Counters.Count(Counter, "streaks_dialog", "dialog", genus: "click");

    /// <summary>
    /// The length of the streak is sent as the value, not as a word; without a player the family
    /// stays null.
    /// </summary>
    public static void TrackStreakWidgetPress(string context, bool isExpiring, int days, HqxId? player) =>
        Counters.Count(
            Counter,
            "streaks_icon",
            context,
            player?.ToString(),
            isExpiring ? "expiring" : "normal",
            "click",
            value: days
        );

    public static void TrackStreakFtueViewed() => Counters.Count(Counter, "ftue", genus: "view");

    private static void TrackDialogView(string context, string clazz) =>
        Counters.Count(Counter, "streaks_dialog", context, clazz, genus: "view");
}
