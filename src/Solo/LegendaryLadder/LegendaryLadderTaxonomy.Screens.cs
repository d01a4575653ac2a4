/*
 * Counts what the player sees and taps on the ladder, in its popup and tutorial, and on the cards
 * and tabs that lead there. Most methods end in TrackScreen, which adds the challenge, and taps on
 * parts of the ladder go through TrackLadderPart first. The tab, the carousel and the inbox have
 * field orders of their own and call Counters directly.
 */
namespace Lexaloo.Solo;

// What is counted on the ladder, and on the ways there.
public static partial class LegendaryLadderTaxonomy
{
    /// <summary>
    /// Goal indexes start at 0 and levels at 1, so index 0 is sent as "1". Without a ladder it is
    /// "1" as well.
    /// </summary>
    private static string Level => $"{(Ladder?.GetGoalIndex() ?? 0) + 1}";

    public static void TrackPlayerViewsLadder() => TrackScreen("main_ladder", null, "view", Level);

    public static void TrackPlayerBacksOutOfLadder() => TrackScreen("back_button", "ladder", "click", Level);

    /// <param name="level">From 1.</param>
    public static void TrackPlayerClicksBotCellOnLadder(int level) =>
        TrackScreen("start_game", "ladder", "click", $"{level}", Opponent);

    /// <summary>
    /// Sent without a level, as the wallet, the footer and the box preview belong to the whole
    /// ladder. The icons further down pass the level they stand at, which may differ from the
    /// player's own.
    /// </summary>
    public static void TrackPlayerClicksAbilityWalletOnLadderScreen() => TrackLadderPart("ability_wallet");

    public static void TrackPlayerClicksLadderFooter() => TrackLadderPart("ladder_footer");

    public static void TrackPlayerClicksMysteryBoxPreview() => TrackLadderPart("mb_preview");

    /// <param name="level">From 1.</param>
    public static void TrackPlayerClicksAbilityChoiceIcon(int level) =>
        TrackLadderPart("ability_choice", $"{level}", Opponent);

    /// <inheritdoc cref="TrackPlayerClicksAbilityChoiceIcon"/>
    public static void TrackPlayerClicksWinnerBonusIcon(int level) =>
        TrackLadderPart("winner_bonus", $"{level}", Opponent);

    /// <param name="from">"ladder" or "gameboard".</param>
    public static void TrackPlayerViewsOnePanelFtue(string from) => TrackScreen("ftue", from, "view");

    public static void TrackPlayerClosesOnePanelFtue() => TrackScreen("ftue", "ladder", "close");

    public static void TrackPlayerClicksPlayButtonOnPopup() =>
        TrackScreen("LegendaryLadderEventStarting", null, "click");

    public static void TrackPlayerExitsPopup() => TrackScreen("LegendaryLadderEventStarting", null, "dismiss");

    public static void TrackPlayerViewsRewardsFlow() => TrackScreen("rewards_flow", null, "view");

    public static void TrackPlayerViewsEventTabCell() => TrackTabCell("viewed");

    public static void TrackPlayerClicksEventTabCell() => TrackTabCell("click");

    /// <summary>Above the games.</summary>
    public static void TrackEventCarouselCardClicked(EventCarouselSectionData card) =>
        Counters.Count(
            Flows,
            "event_carousel",
            Feature,
            "click",
            Level,
            EventCarouselTaxonomy.StateOf(card),
            card.SectionDataIndex + 1,
            Challenge
        );

    /// <summary>
    /// Here the tab is the first field and Feature the second, so TrackScreen, which puts Feature
    /// first, doesn't fit.
    /// </summary>
    private static void TrackTabCell(string action) =>
        Counters.Count("5th_tab", Feature, null, action, Level, attribute: Challenge);

    /// <summary>
    /// LegendaryLadderNews calls this right after it starts the push, without awaiting it, so it
    /// counts the sending and not the result.
    /// </summary>
    public static void TrackInboxMessageIsSent() =>
        Counters.Count("inbox", "success", "deliver", Challenge, "messages");

    /// <summary>
    /// All parts share the screen "ladder_tooltips" and are told apart by the second name. Level
    /// and value stay null unless given.
    /// </summary>
    private static void TrackLadderPart(string what, string? level = null, long? value = null) =>
        TrackScreen("ladder_tooltips", what, "click", level, value);

    /// <summary>
    /// The value and the attribute are named because the field between them and the level, which
    /// elsewhere holds such things as scores, is left out here.
    /// </summary>
    private static void TrackScreen(
        string screen,
        string? what,
        string? action,
        string? level = null,
        long? value = null
    ) => Counters.Count(Feature, screen, what, action, level, value: value, attribute: Challenge);
}
