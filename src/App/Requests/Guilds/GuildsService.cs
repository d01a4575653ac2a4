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

    public Task<ServiceClientResult<GuildsBaseDataResponse>> RequestToJoinGuild(Pid player, GuildId guild) =>
        Post<GuildsBaseDataResponse>("guild/join", query: Query(guild, player));

    public Task<ServiceClientResult<GuildsBaseDataResponse>> AcceptOrDeclineRequestToJoinGuild(
        Pid player,
        GuildId guild,
        bool accept
    ) =>
        Post<GuildsBaseDataResponse>(
            "guild/request_action",
            new { is_accept = accept },
            Query(guild, player),
            with: Change($"{guild} {player}", $"accept {accept}")
        );

    public Task<ServiceClientResult<GuildsBaseDataResponse>> InvitePlayerToGuild(Pid player, GuildId guild) =>
        Post<GuildsBaseDataResponse>(
            "guild/invite",
            query: Query(guild, player),
            with: Change($"{guild} {player}", "invite")
        );

    /// <param name="isLeader">Of who leaves by himself; none for who is removed.</param>
    public Task<ServiceClientResult<GuildsBaseDataResponse>> RemovePlayerFromGuild(
        Pid player,
        GuildId guild,
        bool? isLeader
    ) =>
        Delete<GuildsBaseDataResponse>(
            "guild/remove",
            query: [.. Query(guild, player), ("is_leader", isLeader == true)],
            with: isLeader is null ? Change($"{guild} {player}", "remove") : null
        );

    public Task<ServiceClientResult<GuildsBaseDataResponse>> RemoveRoleFromPlayer(
        Pid player,
        GuildId guild,
        GuildRole role
    ) =>
        Delete<GuildsBaseDataResponse>(
            "guild/remove_role",
            query: [.. Query(guild, player), ("role", role.GetEnumStringValue())],
            with: Change($"{guild} {player}", $"no {role}")
        );

    public Task<ServiceClientResult<GuildsBaseDataResponse>> AddRoleToPlayer(
        Pid player,
        GuildId guild,
        GuildRole role
    ) =>
        Post<GuildsBaseDataResponse>(
            "guild/add_role",
            query: [.. Query(guild, player), ("role", role.GetEnumStringValue())],
            with: Change($"{guild} {player}", $"{role}")
        );

    /// <summary>Has the week that is over counted, and says where it has brought the club.</summary>
    public Task<ServiceClientResult<GuildMetaData>> PerformRollover() =>
        Post<GuildMetaData>("guild/rollover", query: [("app_id", appId)], with: static request =>
        {
            foreach (var (name, value) in WithoutCache)
                request.AdditionalHeaders[name] = value;
        });

    public Task<ServiceClientResult<GuildsDataResponse<GuildFullData>>> GetGuildFull(GuildId guild) =>
        Get<GuildsDataResponse<GuildFullData>>(
            "guild/full",
            [("addition", "extendedAttributes"), ("app_id", appId), ("guild_id", guild)],
            hash: $"{guild}"
        );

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

    public Task<ServiceClientResult<GuildsDataResponse<GuildFullDataBatch>>> FetchGuildInfoBatch(
        IReadOnlyCollection<GuildId> guilds
    ) =>
        Post<GuildsDataResponse<GuildFullDataBatch>>(
            "guild/batch_fetch",
            guilds.Select(static guild => guild.Value),
            [("app_id", appId)],
            hash: string.Join(',', guilds)
        );

    private static Action<QSRRequest> Change(string about, string change) =>
        MustArrive(new ClubChange(about, change), latestOf: about);

    private (string Key, object? Value)[] Query(GuildId guild, Pid player) =>
        [("app_id", appId), ("conversation_id", GuildTalk.IdOf(guild)), ("guild_id", guild), ("player_id", player)];
}
