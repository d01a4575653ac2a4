/*
 * Reports the player's settings as "session_settings" counters, one for each setting, told apart
 * by kingdom and phylum. Track goes through the Switches table first, then adds what it reads from
 * the user's data and profile. It doesn't check the date itself: SettingsManager.HandleProfile
 * sees to that before it calls.
 */
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Counts once a day what players have switched on.</summary>
public static class SessionSettingsTaxonomy
{
    private static readonly (SettingsListItem Item, string Kingdom, string Phylum)[] Switches =
    [
        (SettingsListItem.ChatNotifs, "notif", "chat"),
        (SettingsListItem.WordOfTheDayNotifs, "notif", "word_of_the_day"),
        (SettingsListItem.SoloChallengeNotifs, "notif", "sochal"),
        (SettingsListItem.DisplayTileStyles, "play", "tile_style"),
        (SettingsListItem.Sound, "play", "sound"),
        (SettingsListItem.HapticFeedback, "play", "tile_vibration"),
        (SettingsListItem.MatchOfTheDay, "privacy", "motd"),
    ];

    public static void Track(SettingsManager settings, CurrentUserModel self)
    {
        foreach (var (item, kingdom, phylum) in Switches)
            Track(kingdom, phylum, settings.SettingCurrentlyEnabled(item));
        // The field says who opted out, so null and false both count as enabled.
        Track("privacy", "psn", self.UserData.PlayingNowOptOut != true);
        // Here null counts as not visible, since only true means that he is shown.
        Log("privacy", "leaderboard", self.UserData.LeaderboardShowUser == true ? "visible" : "not_visible");
        Track("privacy", "personalization", self.Profile?.ConsentForAds == true);
        // No social network can be connected here.
        Log("account", "facebook", "disconnected");
        // Without a safety manager, or with its global switch off, no line is counted for global
        // chat, not even a disabled one.
        if (ModelRoot.Instance?.Find<IPlayerSafetyManager>() is { GlobalChatSwitchEnabled: true })
            Track("privacy", "global_chat", settings.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings));
    }

    private static void Track(string kingdom, string phylum, bool isEnabled) =>
        Log(kingdom, phylum, isEnabled ? "enabled" : "disabled");

    private static void Log(string kingdom, string phylum, string clazz) =>
        Counters.Count("session_settings", kingdom, phylum, clazz);
}
