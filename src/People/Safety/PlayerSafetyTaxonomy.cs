/*
 * Gives a name to what players do in the safety menus, gates and notices, and sends it to
 * Counters.Count, which the static using brings in. Nothing is kept here. CountClick covers clicks
 * under "player_safety" by fixing the counter and the "click" in fourth place; the methods that
 * need another counter, a view or another word in that place call Count themselves. The order of
 * the arguments is what tells the counts apart, so moving one changes what is recorded.
 */
using Brisko.Core.Util;
using static Lexaloo.App.Counters;

namespace Lexaloo.People;

/// <summary>What is counted of players who are kept from others, and others from them.</summary>
public static class PlayerSafetyTaxonomy
{
    private const string Safety = "player_safety";
    private const string Center = "player_safety_center";
    private const string Click = "click";
    private const string View = "view";

    /// <summary>
    /// ToString gives "True" or "False" with a capital, unlike the other names here.
    /// </summary>
    public static void TrackChatRestricted(bool wasRestricted) =>
        Count(Safety, "chat_restricted", wasRestricted.ToString());

    /// <param name="options">None for the menu of the chat.</param>
    public static void TrackPlayerSafetyOptionsMenuAction(
        string context,
        string? feature,
        Pid opponent,
        string userAction,
        string? options
    ) =>
        Count(
            "flows",
            context,
            string.IsNullOrEmpty(options) ? "security_options" : options,
            userAction,
            feature,
            value: opponent.Value
        );

    /// <summary>
    /// Has no opponent, so value is left out, and the menu is named "security_options", the name
    /// the method above falls back on.
    /// </summary>
    public static void TrackPlayerSafetyOptionsMenu(string context, string userAction) =>
        Count("flows", context, "security_options", userAction);

    /// <summary>
    /// Goes under "flows", so CountClick, which fixes "player_safety", doesn't fit.
    /// </summary>
    public static void TrackPlayerSafetyIconClicked(Pid opponent) =>
        Count("flows", "pvp_chat_screen", "player_safety_icon", Click, value: opponent.Value);

    /// <summary>
    /// Leaves the fourth place empty, as the unmute does, while reporting and blocking from the
    /// same center carry "click" there.
    /// </summary>
    public static void TrackPlayerSafetyMutesOpponent(Pid opponent) =>
        Count(Safety, "mute", Center, value: opponent.Value);

    public static void TrackPlayerSafetyUnmutesOpponent(Pid opponent) =>
        Count(Safety, "unmute", Center, value: opponent.Value);

    public static void TrackPlayerSafetyReportOpponent(Pid opponent) => CountClick("report", Center, opponent);

    public static void TrackPlayerSafetyBlockOpponent(Pid opponent) => CountClick("block", Center, opponent);

    public static void TrackPlayerSafetyLearnMore(Pid opponent) => CountClick("learn_more", Center, opponent);

    public static void TrackPlayerSafetyDeleteAllMessages(Pid opponent) =>
        CountClick("delete_all_messages", Center, opponent);

    /// <summary>
    /// Counts the player's yes, before the block is sent. Whether it succeeded is counted apart,
    /// through TrackPlayerSafetyOptionsMenuAction with "success" or "error".
    /// </summary>
    public static void TrackPlayerSafetyConfirmBlock(Pid opponent) => CountClick("confirm", "block_dialog", opponent);

    /// <summary>
    /// The second name tells this report from one begun in the center, which has the same first
    /// name.
    /// </summary>
    public static void TrackPlayerSafetyReportAfterBlock(Pid opponent) =>
        CountClick("report", "block_dialog", opponent);

    /// <summary>
    /// "mute_screen" keeps this apart from a block chosen in the center or confirmed in its dialog.
    /// </summary>
    public static void TrackPlayerSafetyBlockAfterMute(Pid opponent) => CountClick("block", "mute_screen", opponent);

    public static void TrackPlayerSafetyReportAfterMute(Pid opponent) => CountClick("report", "mute_screen", opponent);

    public static void TrackPlayerSafetyDeleteAllMessagesConfirm(Pid opponent) =>
        CountClick("confirm", "delete_all_messages_dialog", opponent);

    /// <summary>
    /// The guidelines concern no single opponent, so these three calls send no value.
    /// </summary>
    public static void TrackPlayerSafetyContinueToChat() => CountClick("confirm", "guidelines_dialog");

    public static void TrackPlayerSafetyLearnMoreLinkClicked() => CountClick("learn_more", "guidelines_dialog");

    public static void TrackPlayerSafetyDismissGuidelines() => CountClick("dismiss", "guidelines_dialog");

    /// <summary>
    /// Here "view" comes second and the gate third, while the clicks on the gate put the action
    /// second. The gate is in third place for both.
    /// </summary>
    public static void TrackChatAcceptGateView(Pid opponent) => Count(Safety, View, "chat_gate", value: opponent.Value);

    public static void TrackChatAcceptGateAcceptClicked(Pid opponent) => CountClick("accept", "chat_gate", opponent);

    public static void TrackChatAcceptGateMuteBlockClicked(Pid opponent) =>
        CountClick("mute_or_block", "chat_gate", opponent);

    /// <param name="action">"view", "mute", "block" or "dismiss".</param>
    public static void TrackMuteOrBlockDialogAction(Pid opponent, string action, bool isClick) =>
        Count(Safety, action, "chat_gate_muteblock_dialog", isClick ? Click : null, value: opponent.Value);

    /// <summary>
    /// The first name is the state the player is in, chat switched off, and the second is what he
    /// clicked there.
    /// </summary>
    public static void TrackChatDisabledConversationScreenChatSettingsClick() =>
        CountClick("global_chat_off", "global_chat_setting");

    public static void TrackChatDisabledConversationScreenPlayerSafetyIconClick() =>
        CountClick("global_chat_off", "player_safety_icon");

    /// <summary>
    /// Records the resulting state under "privacy", whereas the next method records the click on
    /// the switch under "player_safety".
    /// </summary>
    public static void TrackToggleGlobalChatOnOrOff(bool enabled) =>
        Count("privacy", "global_chat", enabled ? "enabled" : "disabled");

    public static void TrackGlobalChatSwitchToggled(bool value) =>
        CountClick("global_chat_setting", value ? "enable" : "disable");

    public static void TrackGlobalChatSettingsHelpshiftClicked() => CountClick("global_chat_setting", "learn_more");

    public static void TrackGlobalChatSettingsGoBack() => CountClick("global_chat_setting", "go_back");

    /// <summary>
    /// The null holds the third place open, so that "view" lands in the fourth, where CountClick
    /// puts "click".
    /// </summary>
    public static void TrackGlobalChatNotificationsDialogView() => Count(Safety, "notifications_confirm", null, View);

    /// <param name="action">"go_to_chat_settings", "dismiss" or "go_back".</param>
    public static void TrackGlobalChatNotificationsDialogAction(string action) =>
        CountClick("notifications_confirm", action);

    /// <param name="action">"dismiss", "continue" or "learn_more".</param>
    public static void TrackPlayerSafetyMissingGameDialog(string action) =>
        Count(Safety, "missing_game_dialog", "on_launch", action);

    /// <summary>
    /// The fourth place holds the button's own name instead of "click", so a count by "click"
    /// doesn't include it.
    /// </summary>
    public static void TrackPlayerSafetyBannedPlayerDialogContinue() =>
        Count(Safety, "banned_player_dialog", "on_launch", "continue");

    public static void TrackPlayerSafetyBannedPlayerDialogTosClicked() =>
        Count(Safety, "banned_player_dialog", "on_launch", "TOS_click");

    /// <param name="action">"continue" or "community_guidelines_click".</param>
    public static void TrackPlayerSafetyUnbannedPlayerDialog(string action) =>
        Count(Safety, "unbanned_player_dialog", "on_launch", action);

    /// <summary>
    /// Shares its first name with the two button clicks below, which makes views and clicks of the
    /// dialog comparable.
    /// </summary>
    public static void TrackChatRestrictedDialogView() => Count(Safety, "chat_restricted_dialog", null, View);

    public static void TrackChatRestrictedDialogClickPrimary() => CountClick("chat_restricted_dialog", "okay");

    public static void TrackChatRestrictedDialogClickSecondary() => CountClick("chat_restricted_dialog", "contact_cs");

    public static void TrackChatRestoredTooltipView() => Count(Safety, "chat_regained_tooltip", "chat_icon", View);

    /// <summary>
    /// Needs no arguments, so it can be handed to the standard dialog as its callback.
    /// </summary>
    public static void TrackChatRestoredDialogClick() => CountClick("chat_regained_dialog", "okay");

    public static void TrackConfirmDisableGlobalChatDialogView() =>
        Count(Safety, "global_chat_confirm_dialog", null, View);

    /// <param name="action">"dismiss", "turn_off" or "go_back".</param>
    public static void TrackConfirmDisableGlobalChatDialogAction(string action) =>
        CountClick("global_chat_confirm_dialog", action);

    /// <summary>
    /// This and the next method differ only in the first name, which says where the player came
    /// from.
    /// </summary>
    public static void TrackGoToGlobalChatFromSettings() =>
        CountClick("global_chat_regular_setting", "global_chat_setting");

    public static void TrackGoToGlobalChatFromChatSafety() =>
        CountClick("global_chat_safety_icon", "global_chat_setting");

    public static void OnClickPlayerSafetyMessageCommunityGuidelines() => Count(Safety, Click, "redirection_warning");

    /// <summary>
    /// The opponent goes as text in the fifth place, not as value as in the other methods that have
    /// one.
    /// </summary>
    public static void OnViewPlayerSafetyMessage(Pid opponent) =>
        Count("flows", View, "pvp_chat_screen", "redirection_warning", opponent.ToString());

    /// <summary>
    /// A null opponent gives a null value. A confirmed block of player 7 becomes "player_safety",
    /// "confirm", "block_dialog", "click" with value 7.
    /// </summary>
    private static void CountClick(string kingdom, string phylum, Pid? opponent = null) =>
        Count(Safety, kingdom, phylum, Click, value: opponent?.Value);
}
