using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Clubs;

/// <summary>Counts what players do with clubs.</summary>
public static class GuildsTaxonomy
{
    private const string Clubs = "clubs";

    public static void TrackGuildSession(GuildModel guild, bool isLeader) =>
        ModelRoot
            .Instance?.Find<AnalyticsManager>()
            ?.LogEvent(
                "count.session_stats_clubs",
                "session_stats",
                guild.GuildId.Value,
                Clubs,
                guild.Name,
                ToStringInvariant(isLeader),
                guild.InviteStatus.GetEnumStringValue()
            );

    public static void TrackGuildCreate(
        GuildId guildId,
        string region,
        string iconId,
        GuildInviteStatus inviteStatus,
        bool isEdit
    )
    {
        Count("region", region);
        Count("icon_id", iconId);
        Count("type", inviteStatus == GuildInviteStatus.Open ? "open" : "closed");

        void Count(string what, string value) =>
            Counters.Count(Clubs, isEdit ? "update" : "create", clazz: what, genus: value, value: guildId.Value);
    }

    public static void TrackOpenGuildJoin(GuildId guildId, int numFriends, JoinSource joinSource) =>
        Counters.Count(
            Clubs,
            "join",
            joinSource.GetEnumStringValue(),
            genus: ToStringInvariant(numFriends),
            value: guildId.Value
        );

    public static void TrackOnSearch(GuildId? current) =>
        Counters.Count(Clubs, "name_search", clazz: "click", value: current?.Value);

    public static void TrackAcceptJoinRequest(Pid player) => Count("join_request", "accept", player);

    public static void TrackRejectJoinRequest(Pid player) => Count("join_request", "reject", player);

    public static void TrackGameRequested() => Counters.Count(Clubs, "request_game", clazz: "click");

    /// <param name="action">What was done about another member.</param>
    public static void TrackMemberAction(string action, Pid player) => Count("member_menu", action, player);

    public static void TrackInvitesSent(bool isSearch, int count) =>
        Counters.Count(
            Clubs,
            "invite",
            clazz: isSearch ? "search_list" : "friend_list",
            genus: ToStringInvariant(count)
        );

    private static void Count(string what, string action, Pid player) =>
        Counters.Count(Clubs, what, clazz: action, value: player.Value);
}
