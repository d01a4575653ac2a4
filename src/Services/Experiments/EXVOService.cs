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
        await serviceClient.WaitForReady();
        var hasAuth = ServicesPreconditions.HasUserOrInternalAuth(serviceClient, user);
        if (!hasAuth)
            return new(new ErrorInfo<EXVOServiceError>(EXVOServiceError.InternalError, hasAuth.ErrorMessage));

        var body = new Dictionary<string, object?>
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
        if (snid is { } network)
            body["snId"] = (int)network;
        if (!string.IsNullOrEmpty(userId))
            body["userId"] = userId;
        if (!string.IsNullOrEmpty(clientIp))
            body["client-ip"] = clientIp;

        return AssignmentsReader.Read(
            await serviceClient
                .RequestJson("optimize/v3/assignments", WebMethod.Post, body)
                .CallbackDisposeRequestOnSuccess()
        );
    }
}
