/*
 * Sends guild queries and cancellations through the service client and turns the answers into
 * typed results. The public methods build a path below Start and hand the pending request to
 * ParseGuildResponse in GuildsUtil, which deals with errors and the envelope, so the readers here
 * see only the data object. GetGuildIds and RecommendedGuilds can refuse a call through Refuse
 * before anything is sent. The four lists of open requests and invitations share FetchWaiting, and
 * the two lists of guilds share ReadGuilds.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Guilds;

/// <param name="device">In whose language guilds describe themselves.</param>
public sealed class GuildsService(ServiceClientBase serviceClient, DeviceInfoBase device) : GuildsServiceBase
{
    /// <summary>
    /// Sent as the search text when the caller gives none, so that the parameter is never empty.
    /// </summary>
    private const string AnyGuild = "*";

    /// <summary>
    /// Read from the client's settings at each use. It ends without a slash, so the paths add their
    /// own.
    /// </summary>
    private string Start => $"guilds/v3/app/{serviceClient.Settings.BriskoAppId}";

    public override Task<Result<GuildId, GuildError>> PlayerGuildId(Pid playerId) =>
        serviceClient
            .RequestString($"{Start}/player/{playerId}/guildid", WebMethod.Get)
            .ParseGuildResponse(static data => new GuildId(CollectionsUtil.GetStringOrThrow(data, "guildId")));

    /// <summary>
    /// An empty collection is refused without a request. Otherwise the ids go in the body as a JSON
    /// list of strings. A player missing from the answer is missing from the dictionary too, so
    /// look players up with TryGetValue.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>, GuildError>> GetGuildIds(
        IReadOnlyCollection<Pid> playerIds
    ) =>
        playerIds.Count == 0
            ? Refuse<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>>("playerIds cannot be empty")
            : serviceClient
                .RequestString(
                    $"{Start}/batch/player/guildIds",
                    WebMethod.Post,
                    Json.Serialize(playerIds.Select(static player => player.ToString()).ToList())
                )
                .ParseGuildResponse(ReadPlayers);

    /// <summary>
    /// The path names the guild before the player, the reverse of GuildInvitePlayerCancel. No
    /// reader is passed, so the result tells only success or an error.
    /// </summary>
    public override Task<Result<GuildError>> PlayerRequestGuildCancel(Pid playerId, GuildId guildId) =>
        serviceClient
            .RequestString($"{Start}/guild/{guildId}/request/player/{playerId}", WebMethod.Delete)
            .ParseGuildResponse();

    /// <summary>
    /// In a player's lists the other side is a guild, so guildId is read; the lists of a guild read
    /// playerId.
    /// </summary>
    public override Task<Result<List<GuildJoinInfo<GuildId>>, GuildError>> PlayerRequestsSentFull(Pid playerId) =>
        FetchWaiting($"player/{playerId}/request/full", "guildId", static id => new GuildId(id));

    public override Task<Result<List<GuildJoinInfo<GuildId>>, GuildError>> PlayerInvitesReceivedFull(Pid playerId) =>
        FetchWaiting($"player/{playerId}/invite/full", "guildId", static id => new GuildId(id));

    public override Task<Result<GuildError>> GuildInvitePlayerCancel(GuildId guildId, Pid playerId) =>
        serviceClient
            .RequestString($"{Start}/player/{playerId}/invite/guild/{guildId}", WebMethod.Delete)
            .ParseGuildResponse();

    public override Task<Result<List<GuildJoinInfo<Pid>>, GuildError>> GuildInvitesSentFull(GuildId guildId) =>
        FetchWaiting($"guild/{guildId}/invite/full", "playerId", static id => new Pid(id));

    public override Task<Result<List<GuildJoinInfo<Pid>>, GuildError>> GuildRequestsReceivedFull(GuildId guildId) =>
        FetchWaiting($"guild/{guildId}/request/full", "playerId", static id => new Pid(id));

    /// <summary>
    /// A null limit or offset is dropped by Query, while the filters are always sent as escaped
    /// JSON. With no search text, a limit of 20 and no offset, the query begins with
    /// search=%2A&amp;limit=20&amp;customFields=.
    /// </summary>
    public override Task<Result<IReadOnlyList<GuildBlob>, GuildError>> Search(
        string? search,
        int? limit,
        int? offset,
        IReadOnlyDictionary<string, string> customFields,
        IReadOnlyDictionary<string, int[]> customRanges
    ) =>
        serviceClient
            .RequestString(
                $"{Start}/guild/search?"
                    + Query(
                        ("search", string.IsNullOrEmpty(search) ? AnyGuild : search),
                        ("limit", limit),
                        ("offset", offset),
                        ("customFields", Json.Serialize(customFields)),
                        ("customRanges", Json.Serialize(customRanges)),
                        ("resultFormat", "GUILD"),
                        ("locale", device.LocaleCode)
                    ),
                WebMethod.Get
            )
            .ParseGuildResponse(static data => ReadGuilds(data, "resultSet"));

    public override Task<Result<IReadOnlyList<GuildBlob>, GuildError>> RecommendedGuilds(int limit, int offset)
    {
        // Comes before the session is dereferenced below. A failure is reported as
        // InvalidParameters with the check's own message.
        var hasAuth = ServicesPreconditions.HasUserAuth(serviceClient);
        if (!hasAuth)
            return Refuse<IReadOnlyList<GuildBlob>>(hasAuth.ErrorMessage!);
        var player = serviceClient.Session!.PlayerId;
        // The paging arguments travel in the query although this is a POST; the body is just an
        // empty JSON object.
        return serviceClient
            .RequestString(
                $"{Start}/player/{player}/recommendation/guild?{Query(("limit", limit), ("offset", offset), ("locale", device.LocaleCode))}",
                WebMethod.Post,
                "{}"
            )
            .ParseGuildResponse(static data => ReadGuilds(data, "guilds"));
    }

    /// <summary>
    /// Joins the arguments with "&amp;" and drops those whose value is null: a limit of 10 with a
    /// null offset gives limit=10. Only values are escaped, so keys must be plain names that need
    /// no escaping.
    /// </summary>
    private static string Query(params (string Key, object? Value)[] arguments) =>
        string.Join(
            '&',
            arguments
                .Where(static argument => argument.Value != null)
                .Select(static argument =>
                    $"{argument.Key}={Uri.EscapeDataString(StringUtil.ToStringInvariant(argument.Value))}"
                )
        );

    /// <summary>
    /// Gives a finished task, so callers await a refusal just like an error from the service.
    /// </summary>
    private static Task<Result<T, GuildError>> Refuse<T>(string message) =>
        Task.FromResult(Result<T, GuildError>.Error(GuildError.InvalidParameters, message));

    /// <summary>
    /// Takes the entries from "invites" when the answer has that key, otherwise from "requests", so
    /// one reader serves both kinds. idKey and toId must fit together: "guildId" goes with GuildId.
    /// An entry without an id or a timestamp fails the whole list, but one without an inviter only
    /// leaves InviterPlayerId null.
    /// </summary>
    private Task<Result<List<GuildJoinInfo<T>>, GuildError>> FetchWaiting<T>(
        string path,
        string idKey,
        Func<string, T> toId
    )
        where T : struct =>
        serviceClient
            .RequestString($"{Start}/{path}", WebMethod.Get)
            .ParseGuildResponse(data =>
                Objects(data, data.ContainsKey("invites") ? "invites" : "requests")
                    .Select(one => new GuildJoinInfo<T>(
                        toId(CollectionsUtil.GetStringOrThrow(one, idKey)),
                        CollectionsUtil.GetLongOrThrow(one, "createdTimestamp"),
                        CollectionsUtil.GetString(one, "inviterId") is { } inviter ? new Pid(inviter) : null
                    ))
                    .ToList()
            );

    /// <summary>
    /// ToDictionary throws when a player occurs twice, which fails the whole answer. Guild ids that
    /// aren't strings are skipped, and a player left with none gets an empty list.
    /// </summary>
    private static IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>> ReadPlayers(Dictionary<string, object?> data) =>
        Objects(data, "playerGuildIds")
            .ToDictionary(
                static one => new Pid(CollectionsUtil.GetStringOrThrow(one, "playerId")),
                static IReadOnlyList<GuildId> (one) =>
                    [
                        .. CollectionsUtil
                            .GetListOrDefault<object?>(one, "guildIds")
                            .OfType<string>()
                            .Select(static id => new GuildId(id)),
                    ]
            );

    /// <summary>
    /// Builds the list at once, so that an exception from GuildBlob.Parse arises inside the reader
    /// and not later, when a caller walks the list.
    /// </summary>
    private static IReadOnlyList<GuildBlob> ReadGuilds(Dictionary<string, object?> data, string key) =>
        [.. Objects(data, key).Select(GuildBlob.Parse)];

    /// <summary>
    /// Skips elements that aren't JSON objects, nulls included. It is evaluated lazily, so the
    /// readers enumerate it before they return.
    /// </summary>
    private static IEnumerable<Dictionary<string, object?>> Objects(Dictionary<string, object?> data, string key) =>
        CollectionsUtil.GetListOrDefault<object?>(data, key).OfType<Dictionary<string, object?>>();
}
