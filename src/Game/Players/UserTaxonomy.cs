/*
 * Counts one event labelled with the state of the Facebook link and, as text, the numbers of
 * friends, Facebook friends and recent opponents among the latter.
 */
using Lexaloo.App;
using static Brisko.Core.Util.StringUtil;

namespace Lexaloo.Game;

internal static class UserTaxonomy
{
    /// <summary>
    /// A login outranks hasFacebookId, which only tells a lost link from none. The value counts
    /// recent opponents among all friends, so it is at least the last label.
    /// </summary>
    public static void TrackASN(
        IReadOnlyCollection<UserModel> friends,
        bool isLoggedIntoFacebook,
        bool hasFacebookId
    ) =>
        Counters.Count(
            "social_network",
            "facebook",
            isLoggedIntoFacebook ? "connected"
                : hasFacebookId ? "was_connected"
                : "not_connected",
            ToStringInvariant(friends.Count),
            ToStringInvariant(friends.Count(static friend => friend.IsInGroup(UserGroup.FacebookFriends))),
            ToStringInvariant(
                friends.Count(static friend =>
                    friend.IsInGroup(UserGroup.FacebookFriends) && friend.IsInGroup(UserGroup.RecentOpponents)
                )
            ),
            value: friends.Count(static friend => friend.IsInGroup(UserGroup.RecentOpponents))
        );
}
