/*
 * Asks the service which variants a player gets. Assignments waits for the client, checks
 * authorisation, builds the request body and hands it to Ask, which posts it and lets
 * AssignmentsReader turn the answer into a result. A subclass can override Ask to send the same
 * body elsewhere, and GetError gives it the same mapping of error codes.
 */
using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.EXVO;

public class EXVOService(ServiceClientBase serviceClient, ServicesSettings settings, DeviceInfoBase deviceInfo)
    : EXVOServiceBase
{
    public override async Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments,
        IReadOnlyDictionary<string, string>? attributes = null,
        Vrid? user = null,
        EXVOEnvironment environment = EXVOEnvironment.Production,
        bool includeGamewideExperiments = false,
        string? appId = null,
        Snid? snid = null,
        string? userId = null,
        string? clientIp = null
    )
    {
        // The authorisation check and the session's Vrid are read from the client below, so its
        // readiness is awaited first.
        await serviceClient.WaitForReady();
        var hasAuth = ServicesPreconditions.HasUserOrInternalAuth(serviceClient, user);
        // A refusal comes back as an InternalError result, with no request sent.
        if (!hasAuth)
            return new(new ErrorInfo<EXVOServiceError>(EXVOServiceError.InternalError, hasAuth.ErrorMessage));

        // An explicit user wins over the session, so Session is dereferenced only when user is
        // null. ToList runs the check on each name here, before anything is sent. Staging goes out
        // as "staging".
        var request = new Dictionary<string, object?>
        {
            ["appId"] = appId ?? settings.BriskoAppId,
            ["clientId"] = (int)deviceInfo.ClientId,
            ["debug"] = false,
            ["vrid"] = (user ?? serviceClient.Session!.Vrid).ToString(),
            ["assignments"] = experiments
                .Where(name => Preconditions.True(!string.IsNullOrEmpty(name), "!string.IsNullOrEmpty(experiment)"))
                .Select(name => new Dictionary<string, object?> { ["experiment"] = name })
                .ToList(),
            ["environment"] = environment.ToString().ToLowerInvariant(),
            ["includeGamewideExperiments"] = includeGamewideExperiments,
            ["attributes"] = attributes,
        };
        // This key and the two after it are left out when there is no value, unlike attributes,
        // which is stored even when null. An empty userId or clientIp counts as no value.
        if (snid is { } network)
            request["snId"] = (int)network;
        if (!string.IsNullOrEmpty(userId))
            request["userId"] = userId;
        if (!string.IsNullOrEmpty(clientIp))
            request["client-ip"] = clientIp;
        return await Ask(request);
    }

    /// <summary>Sends the question. A service that asks another back end overrides this alone.</summary>
    protected virtual async Task<AssignmentsResult> Ask(Dictionary<string, object?> request) =>
        AssignmentsReader.Read(
            await serviceClient
                .RequestJson("optimize/v3/assignments", WebMethod.Post, request)
                .CallbackDisposeRequestOnSuccess()
        );

    /// <summary>The error that a code such as NOT_FOUND names; the unknown one for a code that names none.</summary>
    protected static ErrorInfo<T> GetError<T>(string code, string message, T unknownValue)
        where T : struct, Enum => ErrorCodes<T>.GetError(code, message, unknownValue);
}
