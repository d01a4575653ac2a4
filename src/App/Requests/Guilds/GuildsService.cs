/*
 * Builds the requests by which clubs are founded, edited, read and rolled over, and by which their
 * members come, go and change roles. What concerns one player in one club goes through Tell, which
 * adds the ids of both and of the club's conversation to the query. Changes that must arrive
 * become a ClubChange deed by way of Change, and its subject decides which later change counts
 * instead of an earlier one. The remaining calls go straight to Get, Post or Put of the base.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What members do with their clubs. A refusal is a success whose status says so.</summary>
/// <param name="appId">The game's, under which its clubs are kept.</param>
public sealed class GuildsService(IQSRService service, string appId) : HqxClient(service)
{
    private static readonly (string, string)[] WithoutCache =
    [
        ("Cache-Control", "no-cache"),
        ("Expires", "0"),
        ("Pragma", "no-cache"),
    ];

    /// <summary>
    /// Null as the change means that no deed goes with it: the request isn't kept to be asked until
    /// there is an answer. It isn't quiet either, so the player sees that he waits.
    /// </summary>
    public Task<ServiceClientResult<GuildsBaseDataResponse>> RequestToJoinGuild(Pid player, GuildId guild) =>
        Tell(WebMethod.Post, "join", player, guild, null);

    /// <summary>
    /// The answer is part of the deed's text, "accept True" or "accept False". Both have the same
    /// club and player as subject, so a later decision counts over an earlier one.
    /// </summary>
    public Task<ServiceClientResult<GuildsBaseDataResponse>> AcceptOrDeclineRequestToJoinGuild(
        Pid player,
        GuildId guild,
        bool accept
    ) => Tell(WebMethod.Post, "request_action", player, guild, $"accept {accept}", new { is_accept = accept });

    public Task<ServiceClientResult<GuildsBaseDataResponse>> InvitePlayerToGuild(Pid player, GuildId guild) =>
        Tell(WebMethod.Post, "invite", player, guild, "invite");

    /// <param name="isLeader">Of who leaves by himself; none for who is removed.</param>
    public Task<ServiceClientResult<GuildsBaseDataResponse>> RemovePlayerFromGuild(
        Pid player,
        GuildId guild,
        bool? isLeader
    ) =>
        Tell(
            WebMethod.Delete,
            "remove",
            player,
            guild,
            isLeader is null ? "remove" : null,
            more: ("is_leader", isLeader == true)
        );

    public Task<ServiceClientResult<GuildsBaseDataResponse>> RemoveRoleFromPlayer(
        Pid player,
        GuildId guild,
        GuildRole role
    ) => Tell(WebMethod.Delete, "remove_role", player, guild, $"no {role}", more: ("role", role.GetEnumStringValue()));

    /// <summary>
    /// Has the same subject as RemoveRoleFromPlayer, the club and the player, so of a role given
    /// and then taken the later counts. The texts, such as "no" before the role there, keep the two
    /// deeds unequal.
    /// </summary>
    public Task<ServiceClientResult<GuildsBaseDataResponse>> AddRoleToPlayer(
        Pid player,
        GuildId guild,
        GuildRole role
    ) => Tell(WebMethod.Post, "add_role", player, guild, $"{role}", more: ("role", role.GetEnumStringValue()));

    /// <summary>Has the week that is over counted, and says where it has brought the club.</summary>
    public Task<ServiceClientResult<GuildMetaData>> PerformRollover() =>
        Post<GuildMetaData>("guild/rollover", query: [("app_id", appId)], with: static request =>
        {
            foreach (var (name, value) in WithoutCache)
                request.AdditionalHeaders[name] = value;
            // Set here because this lambda already takes the place where Quietly would be passed.
            // Without it a ChangeUnderWayEvent would go out for something other than a read.
            request.IsQuiet = true;
        });

    /// <summary>
    /// Requests for two clubs have the same id, "get_guild_full"; only the hash keeps one from
    /// passing for the other.
    /// </summary>
    public Task<ServiceClientResult<GuildsDataResponse<GuildFullData>>> GetGuildFull(GuildId guild) =>
        Get<GuildsDataResponse<GuildFullData>>(
            "guild/full",
            [("addition", "extendedAttributes"), ("app_id", appId), ("guild_id", guild)],
            hash: $"{guild}"
        );

    /// <summary>
    /// No deed goes with it, unlike EditGuild, so it isn't repeated until an answer comes. The
    /// country goes out twice: as an attribute in the body, and as locales in the query.
    /// </summary>
    public Task<ServiceClientResult<GuildsDataResponse<GuildData>>> CreateGuild(
        Pid player,
        string name,
        string description,
        GuildInviteStatus inviteStatus,
        string icon,
        string countryCode
    ) =>
        Post<GuildsDataResponse<GuildData>>(
            "guild",
            new CreateGuildRequest
            {
                CreatorPlayerId = player,
                Name = name,
                Description = description,
                InviteStatus = inviteStatus.WrapStringEnum(),
                ExtendedAttributes = new() { CountryCode = countryCode },
                Meta = new() { GuildProfile = new() { GuildIcon = icon } },
            },
            [("app_id", appId), ("locales", GuildLocales.Of(countryCode))]
        );

    /// <summary>
    /// The subject is the club alone, so the latest edit counts, and edits don't displace changes
    /// about a member, whose subject also names the player. The text lists each edited value; a new
    /// parameter belongs there too, or edits that differ only in it would make equal deeds.
    /// </summary>
    public Task<ServiceClientResult<GuildsDataResponse<GuildData>>> EditGuild(
        GuildId guild,
        string description,
        GuildInviteStatus inviteStatus,
        string icon,
        string countryCode
    ) =>
        Put<GuildsDataResponse<GuildData>>(
            "guild/edit",
            new EditGuildRequest
            {
                Attributes = new() { Description = description, InviteStatus = inviteStatus.WrapStringEnum() },
                ExtendedAttributes = new() { CountryCode = countryCode },
                Meta = new() { GuildProfile = new() { GuildIcon = icon } },
            },
            [("app_id", appId), ("guild_id", guild), ("locales", GuildLocales.Of(countryCode))],
            with: Change($"{guild}", $"{inviteStatus} {icon} {countryCode} {description}")
        );

    /// <summary>
    /// A Post that only reads, so it goes Quietly, or the player would be shown a change under way.
    /// The hash follows the order of the ids: the same clubs in another order count as another
    /// request.
    /// </summary>
    public Task<ServiceClientResult<GuildsDataResponse<GuildFullDataBatch>>> FetchGuildInfoBatch(
        IReadOnlyCollection<GuildId> guilds
    ) =>
        Post<GuildsDataResponse<GuildFullDataBatch>>(
            "guild/batch_fetch",
            guilds.Select(static guild => guild.Value),
            [("app_id", appId)],
            hash: string.Join(',', guilds),
            with: Quietly
        );

    /// <summary>
    /// The subject is given twice: in the record, where it makes deeds about different clubs or
    /// members unequal, and as latestOf. Not being quiet, the change lets the player see that he
    /// waits.
    /// </summary>
    private static Action<QSRRequest> Change(string about, string change) =>
        MustArrive(new ClubChange(about, change), latestOf: about);

    /// <summary>Something about a player in a club.</summary>
    /// <param name="change">Which one must arrive; none for what is asked anew instead.</param>
    private Task<ServiceClientResult<GuildsBaseDataResponse>> Tell(
        WebMethod method,
        string what,
        Pid player,
        GuildId guild,
        string? change,
        object? body = null,
        params (string Key, object? Value)[] more
    ) =>
        Send<GuildsBaseDataResponse>(
            method,
            $"guild/{what}",
            body,
            [
                ("app_id", appId),
                ("conversation_id", GuildTalk.IdOf(guild)),
                ("guild_id", guild),
                ("player_id", player),
                .. more,
            ],
            with: change is null ? null : Change($"{guild} {player}", change)
        );
}
