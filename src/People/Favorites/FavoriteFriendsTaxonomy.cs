/*
 * Turns what players do with favourites into calls of Counters.Count. The methods take what
 * belongs to the one action, while the number of favourites, their ids and the cap are read from
 * FavoriteFriendsManager at the moment of the call. A caller that changes the favourites first
 * therefore has the changed number counted.
 */
using Brisko.Core.Util;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.People;

/// <summary>Counts what players do with hearts.</summary>
public static class FavoriteFriendsTaxonomy
{
    private const string Counter = "favorite_friends";

    /// <summary>
    /// Null while ModelRoot has no instance; the properties below then give 0 or an empty text
    /// instead of throwing.
    /// </summary>
    private static FavoriteFriendsManager? Favorites => ModelRoot.Instance?.FavoriteFriendsManager;

    private static int Count => Favorites?.FavoriteFriendsVrids.Count ?? 0;

    private static string FavoriteIds => string.Join(':', Favorites?.FavoriteFriendsVrids ?? []);

    private static string Cap => ToStringInvariant(Favorites?.MaxFavoriteFriends ?? 0);

    /// <summary>
    /// Blocked is asked first, so a blocked player who has also lapsed counts as blocked. Without a
    /// ModelRoot nobody can be found to have lapsed, and the player counts as actively_playing.
    /// </summary>
    public static void TrackFavoriteOrUnfavoriteFriend(string? source, UserModel user, bool isFavorite) =>
        Counters.Count(
            Counter,
            isFavorite ? "favorite" : "unfavorite",
            source,
            family: user.IsInGroup(UserGroup.BlockedUser) ? "blocked"
                : ModelRoot.Instance?.UserManager.IsUserLapsed(user) == true ? "lapsed"
                : "actively_playing",
            genus: user.IsInGroup(UserGroup.Guilds) ? "clubmate" : "player"
        );

    public static void TrackFavoriteFriendError(Pid player, string problem) =>
        Counters.Count(
            Counter,
            "view",
            clazz: "favorites_error_screen",
            family: $"{player}",
            genus: problem,
            value: Count,
            attribute: Cap
        );

    public static void TrackFavoriteFriendMaxCap(Pid player) =>
        Counters.Count(
            Counter,
            "view",
            clazz: "favorites_list_full_dialog",
            family: $"{player}",
            value: Count,
            attribute: Cap
        );

    /// <summary>The player looks at his friends, and how many of them are there.</summary>
    public static void TrackHomeScreenFriendsIconPress(IReadOnlyList<FriendsSectionModel> sections, ModelRoot root)
    {
        // The online counts go in as text, the number of favourites as a number, and last comes
        // how many of the favourites have lapsed.
        Counters.Count(
            Counter,
            "click",
            "friends_icon",
            CountOnline(FriendsSections.NewAndReact),
            CountOnline(FriendsSections.OnlineAndActiveFriends),
            FavoriteIds,
            Count,
            ToStringInvariant(root.FavoriteFriendsManager.AllFavoriteFriends.Count(root.UserManager.IsUserLapsed))
        );

        // Goes through the sections of one kind and skips items that aren't a UserModel. A player
        // who stands in two sections of that kind counts twice.
        string CountOnline(string kind) =>
            ToStringInvariant(
                sections
                    .Where(section => section.CellType == kind)
                    .SelectMany(static section => section.Items)
                    .OfType<UserModel>()
                    .Count(user => root.PresenceManager.IsOnline(user.HqxId))
            );
    }

    public static void TrackFtueViewed() => Counters.Count(Counter, "view", "ftue_overlay");

    public static void TrackFriendsScreenTooltip() => Counters.Count(Counter, "view", "friends_icon_tooltip");

    public static void TrackFriendsScreenFavoriteInfoPress() => Counters.Count(Counter, "info", "info_dialog");

    public static void TrackFriendsScreenClubsInfoCardClick(string guild, int members) =>
        Counters.Count(Counter, "click", "clubs_cta", family: ToStringInvariant(members), genus: guild);

    public static void TrackFriendsScreenClubsJoinCardClick() => Counters.Count("clubs", "join", "friends_icon");

    /// <summary>
    /// The shared counter name stands second here, because the event itself is session_stats.
    /// Favourites 5 and 9 go in as 5:9.
    /// </summary>
    public static void TrackFavoriteFriendSessionStats() =>
        Counters.Count("session_stats", Counter, genus: FavoriteIds, value: Count, attribute: Cap);

    /// <summary>The back end doesn't know them any more.</summary>
    public static void TrackFavoritedBannedPlayer(IReadOnlyCollection<Pid> players) =>
        Counters.Count(
            Counter,
            "banned",
            "friends_icon",
            family: ToStringInvariant(players.Count),
            genus: string.Join(':', players),
            attribute: Cap
        );
}
