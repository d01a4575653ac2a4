using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Compliance;

public sealed class ComplianceService(ServiceClientBase serviceClient) : ComplianceServiceBase
{
    public override async Task<Result<string, ComplianceErrorData>> PlayerGeneratePin(Pid? appAuthPlayerId = null)
    {
        var hasAuth = ServicesPreconditions.HasUserOrInternalAuth(serviceClient, appAuthPlayerId);
        if (!hasAuth)
            return Result<string, ComplianceErrorData>.Error(
                new ComplianceErrorData(
                    ComplianceErrorData.PreconditionFailure,
                    ComplianceServiceErrorCategory.Precondition,
                    "PreconditionFailure",
                    hasAuth.ErrorMessage
                )
            );

        var player = appAuthPlayerId ?? serviceClient.Session!.PlayerId;
        var path = $"compliance/v1/apps/{serviceClient.Settings.BriskoAppId}/players/{player}/pin";
        try
        {
            return Parse(
                await serviceClient.RequestString(path, WebMethod.Post, "{}").CallbackDisposeRequestOnSuccess()
            );
        }
        catch (OperationCanceledException)
        {
            return RequestFailure("Task was canceled.");
        }
        catch (Exception e)
        {
            return RequestFailure("Task was faulted.", exception: e);
        }
    }

    /// <summary>The service explains its errors in the body, whatever the status.</summary>
    private static Result<string, ComplianceErrorData> Parse(ServiceClientResult<string> result)
    {
        var json = Json.Deserialize(result.Response?.Text) as Dictionary<string, object?> ?? [];
        if (
            CollectionsUtil.GetNullableInt(json, "status_code") == 0
            && CollectionsUtil.GetString(CollectionsUtil.GetDictionaryOrDefault(json, "data"), "pin") is { } pin
        )
            return Result<string, ComplianceErrorData>.Success(pin);
        return CollectionsUtil.GetDictionary(json, "error_data") is { } error
            ? Result<string, ComplianceErrorData>.Error(ComplianceErrorData.Parse(error))
            : RequestFailure(
                result.ErrorInfo?.Message ?? "The answer holds neither a PIN nor an error.",
                result.ErrorInfo
            );
    }

    private static Result<string, ComplianceErrorData> RequestFailure(
        string message,
        ErrorInfo? innerError = null,
        Exception? exception = null
    ) =>
        Result<string, ComplianceErrorData>.Error(
            new ComplianceErrorData(
                ComplianceErrorData.RequestFailure,
                ComplianceServiceErrorCategory.Unknown,
                message
            ),
            message,
            innerError,
            exception
        );
}
