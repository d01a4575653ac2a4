using Brisko.Core.Util;

namespace Lexaloo.People;

/// <summary>What is counted of profiles.</summary>
public static class ProfileTaxonomy
{
    public static void TrackProfileViewed() => Track("profiles", "profile_screen", "viewed");

    /// <summary>On a game in the list.</summary>
    public static void TrackProfileClicked(UserModel opponent) =>
        Counters.Count("flows", "gameslist", "profile_photo", "clicked", value: opponent.HqxId.Value);

    public static void TrackSettingsButtonClicks() => Track("settings", "settings_screen", "clicked", "game");

    public static void TrackFriendsButtonClicks() => Track("profiles", "friends_list", "click");

    public static void TrackOtherOptionsPress(Pid user) =>
        Track("profiles", "other_profile_screen", "click", "other_options_button", user);

    public static void TrackOpponentProfilePicPress(Pid user) =>
        Track("profiles", "full_profile_pic", "viewed", user: user);

    public static void TrackProfileShareButtonClicked() => Track("settings", "profile_share", "clicked");

    public static void TrackProfileShareDialogView() =>
        Counters.Count("profile_share", "view", "share_dialog", family: "settings");

    public static void TrackProfileShareDialogClick(string method) =>
        Counters.Count("profile_share", "click", "share_dialog", method);

    public static void TrackProfileShareDialogClose() => Counters.Count("profile_share", "close", "share_dialog");

    private static void Track(string kingdom, string phylum, string clazz, string? family = null, Pid? user = null) =>
        Counters.Count("flows", kingdom, phylum, clazz, family, value: user?.Value);
}
