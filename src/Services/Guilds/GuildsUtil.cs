/*
 * Holds the table of the guild service's error codes and the two ParseGuildResponse extensions
 * that GuildsService ends its requests with. Both pass the table on, with Unknown and Internal as
 * the errors for cases it doesn't cover. The generic one also opens the envelope with OpenEnvelope
 * and gives the object under "data" to the caller's reader, so readers never deal with status,
 * code or message.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>How the service says what went wrong, and in what it wraps its answers.</summary>
public static class GuildsUtil
{
    /// <summary>In the order in which they are looked for.</summary>
    public static IReadOnlyDictionary<string, GuildError> GuildErrors { get; } =
        new Dictionary<string, GuildError>
        {
            ["EXCEPTION"] = GuildError.Exception,
            ["APPLICATION_NOT_FOUND"] = GuildError.ApplicationNotFound,
            ["PLAYER_NOT_FOUND"] = GuildError.PlayerNotFound,
            ["GUILD_IS_INACTIVE"] = GuildError.GuildIsInactive,
            ["GUILD_NOT_FOUND"] = GuildError.GuildNotFound,
            ["PLAYER_IN_ANOTHER_GUILD"] = GuildError.PlayerInAnotherGuild,
            ["PERMISSION_DENIED"] = GuildError.PermissionDenied,
            ["INVALID_AUTH_ROLES_MISMATCH"] = GuildError.InvalidAuthRolesMismatch,
            ["INVALID_PARAMETERS"] = GuildError.InvalidParameters,
            ["GUILD_NAME_IN_USE"] = GuildError.GuildNameInUse,
            ["PLAYER_WAS_NOT_REQUESTED"] = GuildError.PlayerWasNotRequested,
            ["PLAYER_WAS_NOT_INVITED"] = GuildError.PlayerWasNotInvited,
            ["PLAYER_NOT_IN_GUILD"] = GuildError.PlayerNotInGuild,
            ["GUILD_INVALID_ROLE"] = GuildError.GuildInvalidRole,
            ["PLAYER_ALREADY_IN_GUILD"] = GuildError.PlayerAlreadyInGuild,
            ["GUILD_MEMBER_NOT_FOUND"] = GuildError.GuildMemberNotFound,
            ["PLAYER_WAS_BANNED"] = GuildError.PlayerWasBanned,
            ["PLAYER_IS_NOT_BANNED"] = GuildError.PlayerIsNotBanned,
            // Spelled so by the service.
            ["INVALID_ARGUEMENT"] = GuildError.InvalidArgument,
            ["GUILD_IS_FULL"] = GuildError.GuildIsFull,
            ["VALUE_TEST_FAILURE"] = GuildError.ValueTestError,
            ["PLAYER_ALREADY_INVITED"] = GuildError.PlayerAlreadyInvited,
            ["PLAYER_ALREADY_REQUESTED"] = GuildError.PlayerAlreadyRequested,
            ["GUILD_DOES_NOT_ACCEPT_REQUEST_TO_JOIN"] = GuildError.GuildDoesNotAcceptRequestToJoin,
            ["GUILD_MEMBER_EXISTS"] = GuildError.GuildMemberExists,
            ["PERSONALIZE_ERR_MODEL_NOT_CONFIGURED"] = GuildError.RecommendationModelNotConfigured,
            ["PERSONALIZE_ERR_DATASERVICES_INCORRECT_FORMAT"] = GuildError.RecommendationIncorrectFormat,
            ["PERSONALIZE_ERR_DATASERVICES_EMPTY"] = GuildError.RecommendationEmpty,
        };

    /// <param name="read">Reads what the envelope holds. Whatever it throws makes the answer an unexpected one.</param>
    internal static Task<Result<T, GuildError>> ParseGuildResponse<T>(
        this Task<ServiceClientResult<string>> task,
        Func<Dictionary<string, object?>, T> read
    ) =>
        task.CallbackDisposeRequestOnSuccess()
            .ExtractResponse(GuildErrors, GuildError.Unknown, GuildError.Internal, text => read(OpenEnvelope(text)));

    /// <summary>
    /// For calls that return no value, such as cancellations. The text of the answer isn't handed
    /// to OpenEnvelope, so success is decided by CheckIfResponseSuccessful alone.
    /// </summary>
    internal static Task<Result<GuildError>> ParseGuildResponse(this Task<ServiceClientResult<string>> task) =>
        task.CallbackDisposeRequestOnSuccess()
            .CheckIfResponseSuccessful(GuildErrors, GuildError.Unknown, GuildError.Internal);

    /// <summary>
    /// From {"status":"success","data":{"guildId":"7"}} it returns the object with guildId. It
    /// throws on other shapes, and as it runs inside the delegate given to ExtractResponse, its
    /// exceptions take the same way as those of a reader.
    /// </summary>
    private static Dictionary<string, object?> OpenEnvelope(string text)
    {
        // The cast gives null for a list, a plain value or a JSON null, so these end in the same
        // exception.
        var envelope =
            Json.Deserialize(text) as Dictionary<string, object?>
            ?? throw new InvalidDataException("Unable to parse guild response json. Not object.");
        // Only the exact text "success" passes, in small letters. The exception joins the
        // envelope's code and message, as in "GUILD_NOT_FOUND - no such guild", so that the
        // service's reason isn't lost.
        if (CollectionsUtil.GetString(envelope, "status") != "success")
            throw new InvalidDataException(
                $"{CollectionsUtil.GetString(envelope, "code")} - {CollectionsUtil.GetString(envelope, "message")}"
            );
        // Success alone isn't enough: without a data object this throws, and the reader isn't
        // called.
        return CollectionsUtil.GetDictionaryOrThrow(envelope, "data");
    }
}
