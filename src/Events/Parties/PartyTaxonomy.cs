/*
 * Each public method stands for one thing that happens to a dialog, and hands its fixed names to
 * Track, which adds the kind of match and counts it in the family "flows".
 */
namespace Lexaloo.Events;

/// <summary>Counts the dialogs around matches of teams.</summary>
internal static class PartyTaxonomy
{
    public static void TrackErrorDialogView(PartyGameboardCreateType type) => Track(type, "error_fatal", "view");

    public static void TrackErrorDialogDismiss(PartyGameboardCreateType type) => Track(type, "error_fatal", "okay");

    public static void TrackOfflineDialogDismissed(PartyGameboardCreateType type) =>
        Track(type, "error_no_connection", "click");

    public static void TrackRejoinDialogView(PartyGameboardCreateType type) =>
        Track(type, "error_rejoin_match", "view");

    public static void TrackRejoinDialogDismiss(PartyGameboardCreateType type, bool isPositive) =>
        Track(type, "error_rejoin_match", isPositive ? "rejoin" : "dismiss");

    /// <summary>
    /// QuickPlayDuel, and any value not listed, falls to the last name. Agreeing to rejoin a
    /// LightningRound counts "rejoin" with "team_vs_team" and "error_rejoin_match".
    /// </summary>
    private static void Track(PartyGameboardCreateType type, string dialog, string interaction) =>
        Counters.Count(
            interaction,
            type switch
            {
                PartyGameboardCreateType.FlashEventDuel => "lightning_duel",
                PartyGameboardCreateType.LightningRound => "team_vs_team",
                _ => "lightning_duel_quick_play",
            },
            dialog,
            family: "flows"
        );
}
