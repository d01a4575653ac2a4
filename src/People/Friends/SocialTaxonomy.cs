using Lexaloo.App;
using Lexaloo.Game;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.People;

/// <summary>Counts what players do with their friends.</summary>
public static class SocialTaxonomy
{
    private const string Counter = "flows";
    private const string Entry = "profile";

    private static readonly Dictionary<string, string> TextsOfSections = new()
    {
        [FriendsSections.NewAndReact] = "new_and_returned",
        [FriendsSections.OnlineAndActiveFriends] = "actively_playing",
    };

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackAllFriendsClicked(int friendsCount) =>
        Analytics?.LogCounterEvent(Counter, friendsCount, "social", clazz: "clicked", family: "see_all");

    public static void TrackAllFriendsViewed(int friendsCount) =>
        Analytics?.LogCounterEvent(Counter, friendsCount, "friends", clazz: "viewed", family: "alpha");

    public static void TrackSearchBarSelect(string fromScreen) =>
        Analytics?.LogCounterEvent(Counter, kingdom: fromScreen, phylum: "search", clazz: "clicked");

    public static void TrackTryDifferentUsernameClicked(int activeCount, int totalCount) =>
        Analytics?.LogCounterEvent(
            Counter,
            kingdom: "friends",
            phylum: "search_no_match",
            clazz: "cta_button_click",
            family: ToStringInvariant(activeCount),
            genus: ToStringInvariant(totalCount)
        );

    /// <summary>The player looks at these sections.</summary>
    public static void TrackSections(IEnumerable<FriendsSectionModel> sections, PresenceManager presence)
    {
        foreach (var section in sections)
        {
            if (!TextsOfSections.TryGetValue(section.CellType, out var text))
                continue;
            var online = section.Items.OfType<UserModel>().Count(user => presence.IsOnline(user.HqxId));
            Analytics?.LogCounterEvent(
                Counter,
                section.Count() - online,
                "social",
                Entry,
                "viewed",
                text,
                ToStringInvariant(online)
            );
        }
    }

    /// <param name="section">None for somebody who was searched.</param>
    public static void TrackFriendCellClick(UserModel user, PresenceManager presence, string? section, int index) =>
        Analytics?.LogCounterEvent(
            Counter,
            section is null ? 0 : index,
            "social",
            section is not null ? Entry
                : user.IsInGroup(UserGroup.FacebookFriends) ? "alpha"
                : "username",
            "clicked",
            section is null ? "search_result" : TextsOfSections.GetValueOrDefault(section, "alpha"),
            presence.IsOnline(user.HqxId) ? "online" : "offline",
            user.HqxId.ToString()
        );
}
