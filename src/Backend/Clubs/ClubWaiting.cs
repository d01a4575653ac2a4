/*
 * Keeps a row for each waiting pair of player and club in two tables, one for requests and one for
 * invitations, and has no state besides them. Ask and Invite write a row and then spread the news;
 * Refuse and the Delete methods take rows away, and so does the handler in Map once ClubJoined is
 * told. Ask and Invite insert without looking, so a caller has to check with HasAsked, IsInvited
 * and HasEnoughInvitations beforehand. The lists of who waits at a club go through InSight, while
 * a player's own lists come back unfiltered.
 */
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Who wants to join which club, and who is invited into one, until somebody has answered.</summary>
internal sealed class ClubWaiting : IBackendFeature
{
    /// <summary>Into so many clubs at once. Anybody can found clubs without end, and each invitation is told.</summary>
    private const int MostInvitations = 20;

    /// <summary>
    /// The primary key allows one request and one invitation for each pair of player and club. A
    /// request and an invitation for the same pair can stand side by side, as they are in different
    /// tables.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table club_requests (
                    player integer not null references players on delete cascade,
                    club integer not null references clubs on delete cascade,
                    time integer not null,
                    primary key (player, club)
                ) without rowid;
                create table club_invitations (
                    player integer not null references players on delete cascade,
                    club integer not null references clubs on delete cascade,
                    inviter integer not null references players on delete cascade,
                    time integer not null,
                    primary key (player, club)
                ) without rowid;
                """,
        ];

    /// <summary>Who is in a club asks no other one.</summary>
    public void Map(Routes routes) =>
        routes.On<ClubJoined>(
            static (call, news) =>
            {
                // This includes the request to the club just joined. Going through DeleteRequest
                // one by one, rather than with a single delete, lets the members of each club hear
                // of it.
                foreach (var club in AskedBy(call, news.Player))
                    DeleteRequest(call, club, news.Player);
                // Only the invitation into this club goes. Those into other clubs stay, and still
                // count in HasEnoughInvitations.
                DeleteInvitation(call, news.Club, news.Player);
            }
        );

    public static bool HasAsked(Call call, GuildId club, HqxId player) =>
        call.Data.Number($"select 1 from club_requests where player = {player.Value} and club = {club.Value}") != null;

    public static bool IsInvited(Call call, GuildId club, HqxId player) =>
        call.Data.Number($"select 1 from club_invitations where player = {player.Value} and club = {club.Value}")
        != null;

    /// <summary>
    /// True from the 20th waiting invitation on: with 19 one more fits, with 20 none. Invite
    /// doesn't ask this itself.
    /// </summary>
    public static bool HasEnoughInvitations(Call call, HqxId player) =>
        call.Data.Number($"select count(*) from club_invitations where player = {player.Value}") >= MostInvitations;

    public static void Ask(Call call, GuildId club, HqxId player)
    {
        // The row comes before the news, so that members who look at once find it. The primary key
        // refuses a second request of the same pair.
        call.Data.Run($"insert into club_requests values ({player.Value}, {club.Value}, {call.Unix})");
        ClubNews.TellOthers(call, club, "requestJoinGuild", player);
        ClubNews.Say(call, club, MessageType.GuildJoinRequest, player);
        call.Tell(new ClubAsked(club, player));
    }

    public static void Invite(Call call, GuildId club, HqxId inviter, HqxId player)
    {
        // The inviter is kept with the row because DeleteInvitations finds it by him, and the
        // lists show him.
        call.Data.Run(
            $"insert into club_invitations values ({player.Value}, {club.Value}, {inviter.Value}, {call.Unix})"
        );
        ClubNews.TellPlayer(call, club, "inviteJoinGuild", player, sender: inviter);
        call.Tell(new ClubInvited(club, player));
    }

    /// <summary>
    /// The player is told even if no request was waiting, as DeleteRequest then just returns.
    /// </summary>
    public static void Refuse(Call call, GuildId club, HqxId player)
    {
        DeleteRequest(call, club, player);
        ClubNews.TellPlayer(call, club, "refuseJoinGuild", player);
    }

    /// <summary>The members who see it look anew who waits.</summary>
    public static void DeleteRequest(Call call, GuildId club, HqxId player)
    {
        // Without a request nothing has changed, so nobody is told to look again.
        if (!HasAsked(call, club, player))
            return;
        call.Data.Run($"delete from club_requests where player = {player.Value} and club = {club.Value}");
        // The same news as in Ask, but sent after the delete, so that a fresh look no longer finds
        // the request.
        ClubNews.TellOthers(call, club, "requestJoinGuild", player);
    }

    /// <summary>
    /// Tells nobody, and does nothing if there is no such invitation.
    /// </summary>
    public static void DeleteInvitation(Call call, GuildId club, HqxId player) =>
        call.Data.Run($"delete from club_invitations where player = {player.Value} and club = {club.Value}");

    /// <summary>Those by which one of the two asks for the other.</summary>
    public static void DeleteInvitations(Call call, HqxId one, HqxId other) =>
        call.Data.Run(
            $"""
            delete from club_invitations
            where player = {one.Value} and inviter = {other.Value} or player = {other.Value} and inviter = {one.Value}
            """
        );

    /// <summary>
    /// Oldest first. Each row becomes a pair, because InSight needs the player's id to filter by
    /// and passes on only the object beside it.
    /// </summary>
    public static List<object> RequestsTo(Call call, GuildId club) =>
        InSight(
            call,
            call.Data.All(
                $"select player, time from club_requests where club = {club.Value} order by time",
                static row =>
                    (
                        new HqxId(row.GetInt64(0)),
                        (object)new { playerId = PidAt(row, 0), createdTimestamp = row.GetInt64(1) }
                    )
            )
        );

    public static List<object> RequestsOf(Call call, HqxId player) =>
        call.Data.All($"select club, time from club_requests where player = {player.Value} order by time", static row =>
            (object)new { guildId = $"{row.GetInt64(0)}", createdTimestamp = row.GetInt64(1) }
        );

    /// <summary>
    /// InSight goes by the invited player, who is first in the pair, and not by the inviter.
    /// </summary>
    public static List<object> InvitationsInto(Call call, GuildId club) =>
        InSight(
            call,
            call.Data.All(
                $"select player, time, inviter from club_invitations where club = {club.Value} order by time",
                static row =>
                    (
                        new HqxId(row.GetInt64(0)),
                        (object)
                            new
                            {
                                // The numbers follow the order of columns in the select: 0 is the
                                // player, 1 the time, 2 the inviter.
                                playerId = PidAt(row, 0),
                                createdTimestamp = row.GetInt64(1),
                                inviterId = PidAt(row, 2),
                            }
                    )
            )
        );

    public static List<object> InvitationsOf(Call call, HqxId player) =>
        call.Data.All(
            $"select club, time, inviter from club_invitations where player = {player.Value} order by time",
            static row =>
                (object)
                    new
                    {
                        guildId = $"{row.GetInt64(0)}",
                        createdTimestamp = row.GetInt64(1),
                        inviterId = PidAt(row, 2),
                    }
        );

    private static List<GuildId> AskedBy(Call call, HqxId player) =>
        call.Data.All($"select club from club_requests where player = {player.Value}", static row => new GuildId(
            row.GetInt64(0)
        ));

    /// <summary>Without those from whom a block keeps the asking player apart. Other members may still let them in.</summary>
    private static List<object> InSight(Call call, List<(HqxId Player, object Data)> waiting)
    {
        // Read once for the whole list. It goes by who is asking, so two members of one club can
        // get different lists.
        var apart = Blocks.ApartFrom(call, call.Player);
        return [.. waiting.Where(one => !apart.Contains(one.Player)).Select(static one => one.Data)];
    }

    /// <summary>
    /// The column has to hold a player's id as the tables store it; what goes out is the one from
    /// PidOf, as text.
    /// </summary>
    private static string PidAt(Row row, int column) => $"{Accounts.PidOf(new HqxId(row.GetInt64(column)))}";
}
