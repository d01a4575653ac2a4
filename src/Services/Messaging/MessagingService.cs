/*
 * Asks the messaging back end whether a player must be asked for consent to e-mails, and tells it
 * what he chose. Both methods check the authentication first and return PreconditionFailure before
 * anything is sent. Then they post JSON to a path with the app's id, and report a failed response
 * as an error in the result.
 */
using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Messaging;

public sealed class MessagingService(ServiceClientBase serviceClient) : MessagingServiceBase
{
    /// <summary>
    /// Needs an entry for each value of the enum: SetOptInStatus looks the type up when a player
    /// opts in, and a missing one would throw KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<OptOutStatusInputType, string> InputTypes = new()
    {
        [OptOutStatusInputType.CreateAccount] = "create_account",
        [OptOutStatusInputType.EmailAttribution] = "email_attribution",
        [OptOutStatusInputType.GameFlow] = "game_flow",
    };

    private string AppId => serviceClient.Settings.BriskoAppId;

    public override async Task<Result<ShowOptInConsentResult, ShowOptInConsentError>> ShouldShowConsentPrompt(
        string emailAddress,
        string? ipAddress,
        bool checkForDoubleOptIn
    )
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(emailAddress, "emailAddress");
        checks.HasUserOrInternalAuth(serviceClient);
        if (!checks.IsSuccessful)
            return Failure(ShowOptInConsentError.PreconditionFailure, checks.ErrorMessage);

        var body = new Dictionary<string, object?> { ["email"] = emailAddress };
        // The address is optional. Without it the field is left out rather than sent as null.
        if (ipAddress != null)
            body["player_ip"] = ipAddress;
        // The path ends in "consent_v2" when double opt-in is to be checked, otherwise in
        // "consent".
        var path = $"messaging/v1/app/{AppId}/channel/email/consent{(checkForDoubleOptIn ? "_v2" : "")}";
        var request = serviceClient.RequestJson(path, WebMethod.Post, body).CallbackDisposeRequestOnSuccess();
        var outcome = await request.CheckIfResponseSuccessful(
            ShowOptInConsentError.Unknown,
            ShowOptInConsentError.InternalError
        );
        // The caller gets InternalError here whichever of the two codes above the outcome holds.
        // Only the message is passed on.
        if (!outcome.IsSuccessful)
            return Failure(ShowOptInConsentError.InternalError, outcome.ErrorInfo.Message);

        if (CollectionsUtil.GetDictionary((await request).ResponseValue!, "data") is not { } data)
            return Failure(ShowOptInConsentError.InternalError, "unable to parse data");
        // An answer without ask_consent is an error, so that a missing field isn't taken for a
        // "no". The field for double consent has no such check.
        if (CollectionsUtil.GetNullableBool(data, "ask_consent") is not { } askConsent)
            return Failure(ShowOptInConsentError.InternalError, "unable to get ask_consent");
        var askDoubleConsent = CollectionsUtil.GetBool(data, "ask_double_consent");
        return Result<ShowOptInConsentResult, ShowOptInConsentError>.Success(new(askConsent, askDoubleConsent));
    }

    public override async Task<Result<OptInStatusError>> SetOptInStatus(
        bool optIn,
        OptOutStatusInputType type,
        Pid? appAuthPid = null
    )
    {
        var hasAuth = ServicesPreconditions.HasUserOrInternalAuth(serviceClient, appAuthPid);
        if (!hasAuth)
            return Result<OptInStatusError>.Error(OptInStatusError.PreconditionFailure, hasAuth.ErrorMessage);

        // The back end counts the other way round: optIn true is sent as opt_out 0, false as 1.
        var app = new Dictionary<string, object?> { ["app_id"] = AppId, ["opt_out"] = optIn ? 0 : 1 };
        var body = new Dictionary<string, object?> { ["apps"] = new[] { app } };
        // Opting in also lifts the player's global opt-out and says where he was asked. Opting out
        // concerns this app alone, and the type isn't used.
        if (optIn)
        {
            body["global"] = new Dictionary<string, object?> { ["opt_out"] = 0 };
            body["origin"] = new Dictionary<string, object?>
            {
                ["portal"] = "marketing_opt_in",
                ["type"] = InputTypes[type],
            };
        }
        // A player named by the caller goes before the one who is logged in.
        var player = appAuthPid ?? serviceClient.Session!.PlayerId;
        return await serviceClient
            .RequestJson($"messaging/v1/app/{AppId}/channel/email/id/{player}/optouts", WebMethod.Post, body)
            .CallbackDisposeRequestOnSuccess()
            .CheckIfResponseSuccessful(OptInStatusError.Unknown, OptInStatusError.InternalError);
    }

    private static Result<ShowOptInConsentResult, ShowOptInConsentError> Failure(
        ShowOptInConsentError error,
        string message
    ) => Result<ShowOptInConsentResult, ShowOptInConsentError>.Error(error, message);
}
