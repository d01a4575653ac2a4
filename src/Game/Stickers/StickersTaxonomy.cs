/*
 * Counts what players do with stickers, all under the counter "gameboard_stickers". The public
 * methods choose the words for each event and hand them to Track, which adds the active game and
 * calls Counters.Count. Nothing is remembered between calls, so the callers decide when and how
 * often something is counted.
 */
using Lexaloo.App;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Game;

/// <summary>What is counted of stickers on the board.</summary>
public static class StickersTaxonomy
{
    private const string Gameboard = "gameboard";
    private const string Reminder = "reminder_prompt";

    public static void TrackStickerDrawerViewed(bool isValid, string invalidReason) =>
        Track("view_menu", Gameboard, isValid ? "valid" : "invalid", genus: invalidReason);

    public static void TrackStickerSelected(string sticker) => Track("select_sticker", Gameboard, "success", sticker);

    public static void TrackStickerSelectNoWordPlaced(string sticker) =>
        Track("select_sticker", Gameboard, "fail", sticker, "no_word_placed");

    /// <summary>
    /// The reason goes in as genus. StickersManager passes "deselect_sticker" when the player takes
    /// the sticker off himself, and "invalid_word" when the staged tiles stop being valid.
    /// </summary>
    public static void TrackStickerDeselected(string sticker, string reason) =>
        Track("deselect_sticker", Gameboard, null, sticker, reason);

    public static void TrackStickerSent(string sticker, int score) =>
        Track("send_sticker", Gameboard, null, sticker, value: score);

    public static void TrackStickerReceived(string sticker) => Track("receive_sticker", Gameboard, "view", sticker);

    public static void TrackStickerBubbleClicked(string sticker, bool isOpponentSticker) =>
        Track("enlarge_sticker", Gameboard, isOpponentSticker ? "opponent_sticker" : "own_sticker", sticker);

    /// <param name="step">"drawer", "open_drawer" or "play_button".</param>
    public static void TrackStickersFtueViewed(string step) => Track("view", "tooltip", step);

    public static void TrackReminderPromptView(int seconds) => Track("view", Reminder, ToStringInvariant(seconds));

    /// <summary>
    /// Shares its kingdom with TrackStickerSent, but here the sticker stands in clazz and not in
    /// family, so the two have to be read differently.
    /// </summary>
    public static void TrackReminderPromptStickerSent(string sticker) => Track("send_sticker", Reminder, sticker);

    /// <param name="reason">"skip" or "timed_out".</param>
    public static void TrackReminderPromptDismissed(string reason, int secondsLeft) =>
        Track("dismiss_reminder", Reminder, reason, ToStringInvariant(secondsLeft));

    /// <summary>
    /// The attribute stays null without a root, a GameboardManager or an active game; the event is
    /// counted all the same.
    /// </summary>
    private static void Track(
        string kingdom,
        string phylum,
        string? clazz,
        string? family = null,
        string? genus = null,
        long? value = null
    ) =>
        Counters.Count(
            "gameboard_stickers",
            kingdom,
            phylum,
            clazz,
            family,
            genus,
            value: value,
            attribute: ModelRoot.Instance?.Find<GameboardManager>()?.ActiveGameId.Value is { } game
                ? ToStringInvariant(game)
                : null
        );
}
