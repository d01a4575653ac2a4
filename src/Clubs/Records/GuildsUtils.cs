/*
 * Gathers constants and checks about clubs and translates what the back end says into the app's
 * records. ValueOrThrow turns a failed answer into an exception, so that callers go on only with
 * successes. The ToData methods turn the kit's types into the data records that GuildModel.Update
 * takes, with Read for the parts that come as loose dictionaries. The class keeps no changing
 * state.
 */
using System.Runtime.CompilerServices;
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Json;

namespace Lexaloo.Clubs;

/// <summary>What everything about clubs shares.</summary>
public static class GuildsUtils
{
    /// <summary>That of clubs which belong to no country.</summary>
    public const string InternationalCountryCode = "ZZ";

    /// <summary>The shield of a club without one.</summary>
    public const string DefaultGuildIcon = "book";

    /// <summary>
    /// No route counts as being elsewhere.
    /// </summary>
    public static bool IsOnClubsTab(NavigationRoute? route) =>
        route
            is NavigationRoute.Clubs
                or NavigationRoute.ClubsChat
                or NavigationRoute.ClubsLeaderboard
                or NavigationRoute.ClubsStore;

    /// <summary>
    /// Null, 0 and negative ids are all invalid.
    /// </summary>
    public static bool IsValid(GuildId? guildId) => guildId is { Value: > 0 };

    /// <summary>What a player chooses from who looks for a club, or founds one.</summary>
    public static IReadOnlyList<GuildInviteStatus> InviteStatusesForPicker { get; } =
    [GuildInviteStatus.Open, GuildInviteStatus.Closed];

    /// <summary>
    /// Null for a status not listed here, so callers must either allow for it or pass only known
    /// ones.
    /// </summary>
    public static LocKey? GetLocKeyForInviteStatus(GuildInviteStatus status) =>
        status switch
        {
            GuildInviteStatus.Open => LocMain.Key("guilds_create_guild_open_type"),
            GuildInviteStatus.Closed => LocMain.Key("guilds_create_guild_closed_type"),
            GuildInviteStatus.Secret => LocMain.Key("guilds_create_guild_secret_type"),
            _ => null,
        };

    /// <summary>Lets only successes pass.</summary>
    /// <exception cref="GuildErrorException">The back end said no, or nothing.</exception>
    /// <exception cref="OperationCanceledException">The player has logged out meanwhile.</exception>
    internal static T ValueOrThrow<T>(ServiceClientResult<T> result, [CallerMemberName] string methodName = "")
        where T : GuildsBaseDataResponse
    {
        // Asked first, so that a logout ends as a cancellation. Handlers of GuildErrorException
        // don't catch that, and no refusal is shown for it.
        if (ServiceClientUtils.IsLoggedOutResult(result))
            throw new OperationCanceledException($"{methodName}: {result.ErrorInfo}");
        // Without a parsed value, the refusal is read from the raw response, to keep the code and
        // message that the back end gave.
        var answer = result.ResponseValue ?? ServiceClientUtils.ReadRefusal<T>(result.Response);
        // With no readable answer there is no code to look up, so the error is Internal.
        if (answer is null)
            throw new GuildErrorException(GuildError.Internal, $"{methodName} error occured: {result.ErrorInfo}");
        // Both must hold: a call that went through can still carry a status other than Success.
        // The exception looks up the answer's code, and an unknown code gives the default error.
        if (!result.IsSuccessful || answer.Status.Value != GuildResponseStatusCode.Success)
            throw new GuildErrorException(answer);
        return answer;
    }

    /// <inheritdoc cref="ValueOrThrow{T}(ServiceClientResult{T}, string)"/>
    internal static T ValueOrThrow<T>(Result<T, GuildError> result) =>
        result.IsSuccessful
            ? result.SuccessValue
            : throw new GuildErrorException(result.ErrorInfo.Error, $"{result.ErrorInfo}");

    /// <summary>The kit's records say the same in its own way.</summary>
    internal static GuildData ToData(GuildBlob guild) =>
        new()
        {
            GuildId = guild.GuildId,
            Attributes = ToData(guild.Attributes),
            ExtendedAttributes = Read<GuildExtendedAttributesData>(guild.ExtendedAttributes),
            Meta = Read<GuildMetaData>(guild.Meta),
        };

    /// <inheritdoc cref="ToData(GuildBlob)"/>
    internal static GuildAttributesData ToData(GuildAttributes looks) =>
        new()
        {
            Name = looks.Name,
            Description = looks.Description,
            InviteStatus = new(looks.InviteStatus.StringEnumOrDefault<GuildInviteStatus>()),
            MemberCount = looks.MemberCount,
            AdditionalMaxMembers = looks.AdditionalMaxMembers,
            Level = looks.Level,
        };

    /// <inheritdoc cref="ToData(GuildBlob)"/>
    internal static GuildMemberData ToData(GuildMemberView member) =>
        new()
        {
            PlayerId = member.PlayerId,
            JoinDate = member.JoinDate,
            Roles = [.. member.Roles.Select(static role => role.StringEnumOrDefault<GuildRole>().WrapStringEnum())],
        };

    /// <summary>
    /// Goes through JSON, so that a loose dictionary is read by the same rules as a response. If
    /// nothing can be read the result is an empty T, and an extended record without a country
    /// leaves the model's country as it was.
    /// </summary>
    internal static T Read<T>(IReadOnlyDictionary<string, object?> told)
        where T : class, new() => LexaJsonSerializer.ReadResponse<T>(Json.Serialize(told)) ?? new T();
}
