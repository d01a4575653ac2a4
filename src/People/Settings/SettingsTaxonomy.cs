/*
 * Turns what the player does on the settings screens into calls to Count, each with a path of
 * names that runs from broad to narrow. Callers pick a method and pass at most an item and a
 * state, so the texts stay in this class. CountClick adds the shared start for clicks on the
 * settings screen, and Names gives the text under which a toggle is counted.
 */
using static Lexaloo.App.Counters;

namespace Lexaloo.People;

/// <summary>What is counted of the settings screens.</summary>
public static class SettingsTaxonomy
{
    private const string Screen = "game_settings_screen";
    private const string Clicked = "clicked";

    /// <summary>
    /// An item missing here doesn't make TrackFieldToggled throw: GetValueOrDefault gives null, and
    /// the click is counted with null in place of the name.
    /// </summary>
    private static readonly Dictionary<SettingsListItem, string> Names = new()
    {
        [SettingsListItem.ChatNotifs] = "chat_notifs",
        [SettingsListItem.DailyChallengeNotifs] = "daily_challenge_notifs",
        [SettingsListItem.Discover] = "discover",
        [SettingsListItem.DisplayTileStyles] = "tile_universal_switch",
        [SettingsListItem.HapticFeedback] = "haptics",
        [SettingsListItem.InlineNotifs] = "in_app_push_notifs",
        [SettingsListItem.Leaderboards] = "leaderboards",
        [SettingsListItem.Sound] = "sound",
        [SettingsListItem.Vibration] = "vibration",
        [SettingsListItem.WordOfTheDayNotifs] = "wotd_notifs",
        [SettingsListItem.AutoStartFriendsOptOut] = "autostart_friend_pool",
        [SettingsListItem.DeluxeTileAnimations] = "deluxe_tile_animations",
    };

    public static void TrackLanguageSelectorView() =>
        Count("flows", "multi_language", "language_selector", "settings", "viewed");

    public static void TrackBlockListCellPress() => CountClick("block_list");

    /// <summary>
    /// One tap counts twice: the confirmation dialog as viewed, since the caller opens it right
    /// after, and the click on the logout row.
    /// </summary>
    public static void TrackClickedLogout()
    {
        Count("flows", "settings", "logout_confirm", "viewed");
        Count("flows", "settings", "settings_screen", Clicked, "logout");
    }

    /// <summary>
    /// Completes the viewed event of TrackClickedLogout under the same logout_confirm path.
    /// </summary>
    public static void TrackLogoutPressed(bool confirmed) =>
        Count("flows", "settings", "logout_confirm", Clicked, confirmed ? "yes" : "no");

    public static void TrackClickedHelp() => Count("flows", "settings", "settings_screen", Clicked, "help");

    public static void TrackClickedPersonalDataRequest() => CountClick("data_request");

    /// <summary>
    /// The caller passes the state from before the portal opens, not the player's new choice.
    /// </summary>
    public static void TrackClickedCcpa(bool optedIn) => CountClick("ccpa", optedIn ? "on" : "off");

    /// <summary>
    /// Switching Sound off counts flows, settings, game_settings_screen, clicked, sound, off.
    /// </summary>
    public static void TrackFieldToggled(SettingsListItem item, bool on) =>
        CountClick(Names.GetValueOrDefault(item), on ? "on" : "off");

    public static void TrackMatchOfTheDayToggled(bool on) =>
        Count("status", "settings", "motd_status", on ? "on" : "off");

    public static void TrackPlaySomeoneNewSetting(bool on) => Count("settings", "play_someone_new", on ? "1" : "0");

    public static void TrackClickedDeleteAccountSettingsOption() =>
        Count("flows", "settings", "delete_account", "app", Clicked);

    public static void TrackDeleteAccountConfirmationDialogViewed() =>
        Count("flows", "settings", "delete_account", "confirmation_dialog", "viewed");

    /// <summary>
    /// True stands for going on with the deletion, false for going back.
    /// </summary>
    public static void TrackDeleteAccountConfirmationDialogDismissed(bool goesOn) =>
        Count(
            "flows",
            "settings",
            "delete_account",
            "confirmation_dialog",
            Clicked,
            goesOn ? "confirm_delete" : "go_back"
        );

    /// <summary>
    /// Without a genus the last place is null: a tap on the block list ends in block_list, null.
    /// </summary>
    private static void CountClick(string? family, string? genus = null) =>
        Count("flows", "settings", Screen, Clicked, family, genus);
}
