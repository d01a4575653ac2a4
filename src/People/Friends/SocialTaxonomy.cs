/*
 * Sends the usage counts of the friends tab, the list of all friends and the search through
 * Counters.Count. The methods keep no state and are given what they report. TrackSections and
 * TrackFriendCellClick share one table for the names of sections, but treat a section that isn't
 * in it differently.
 */
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.People;

/// <summary>Counts what players do with their friends.</summary>
public static class SocialTaxonomy
{
    private const string Counter = "flows";
    /// <summary>
    /// Stands in both the view of a section and a click on a friend in it. Somebody who was
    /// searched is counted under another name, which depends on whether he is a Facebook friend.
    /// </summary>
    private const string Entry = "profile";

    /// <summary>
    /// TrackSections skips a section that is missing here, while TrackFriendCellClick counts it as
    /// "alpha". Suggestions are such a case.
    /// </summary>
    private static readonly Dictionary<string, string> TextsOfSections = new()
    {
        [FriendsSections.FavoriteFriends] = "favorite",
        [FriendsSections.NewAndReact] = "new_and_returned",
        [FriendsSections.OnlineAndActiveFriends] = "actively_playing",
    };

    public static void TrackAllFriendsClicked(int friendsCount) =>
        Counters.Count(Counter, "social", clazz: "clicked", family: "see_all", value: friendsCount);

    public static void TrackAllFriendsViewed(int friendsCount) =>
        Counters.Count(Counter, "friends", clazz: "viewed", family: "alpha", value: friendsCount);

    public static void TrackSearchBarSelect(string fromScreen) =>
        Counters.Count(Counter, fromScreen, "search", "clicked");

    /// <summary>
    /// Both numbers go into text fields, so they are written in the invariant culture to look the
    /// same on every device.
    /// </summary>
    public static void TrackTryDifferentUsernameClicked(int activeCount, int totalCount) =>
        Counters.Count(
            Counter,
            "friends",
            "search_no_match",
            "cta_button_click",
            ToStringInvariant(activeCount),
            ToStringInvariant(totalCount)
        );

    /// <summary>The player looks at these sections.</summary>
    public static void TrackSections(IEnumerable<FriendsSectionModel> sections, PresenceManager presence)
    {
        foreach (var section in sections)
        {
            if (!TextsOfSections.TryGetValue(section.CellType, out var text))
                continue;
            // Only players are looked up, and the value sent is the rest. With 5 friends of whom 2
            // are online the text is "2" and the value 3.
            var online = section.Items.OfType<UserModel>().Count(user => presence.IsOnline(user.HqxId));
            Counters.Count(
                Counter,
                "social",
                Entry,
                "viewed",
                text,
                ToStringInvariant(online),
                value: section.Count() - online
            );
        }
    }

    /// <param name="section">None for somebody who was searched.</param>
    public static void TrackFriendCellClick(
        UserModel user,
        PresenceManager presence,
        string fromScreen,
        string? section,
        int index
    ) =>
        Counters.Count(
            Counter,
            fromScreen,
            section is not null ? Entry
                : user.IsInGroup(UserGroup.FacebookFriends) ? "alpha"
                : "username",
            "clicked",
            section is null ? "search_result" : TextsOfSections.GetValueOrDefault(section, "alpha"),
            presence.IsOnline(user.HqxId) ? "online" : "offline",
            value: section is null ? 0 : index,
            attribute: user.HqxId.ToString()
        );
}
