using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Json;
using Lexaloo.Common.Tasks;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>
/// Asks the game's back end: nothing twice at a time, nothing that is still fresh, and again when it fails for a reason
/// that may pass.
/// </summary>
public sealed partial class QSRService(
    ServiceClientBase client,
    QSRServiceSettings settings,
    DeviceInfoBase deviceInfo,
    NetStatusBase netStatus,
    NetworkCallCoordinator coordinator,
    INetworkCallConfig policies,
    ITelemetryHandleFactory telemetry,
    ITaskDelayProvider delays,
    PlayerPatience patience,
    Random chance
) : IQSRService
{
    public QSRServiceSettings Settings => settings;

    public async Task<ServiceClientResult<T>> Send<T>(QSRRequest request, WebMethod method)
    {
        if (request.Deed is not null)
            throw new ArgumentException($"{request.RequestId} must arrive, and goes by the outbox.", nameof(request));
        var isFetch = FetchRequests.IsFetch(method, request.RequestId);
        if (isFetch && FindNeedless<T>(request) is { } known)
            return known;

        var isAwaitedTooLong = patience.WhenRequestOver;
        if (isAwaitedTooLong.IsCompleted)
            return Unanswered<T>();
        using var call = coordinator.StartHandle(request.RequestHash, isFetch);
        if (Write(request) is not var (uri, body))
            return new ServiceClientResult<T>(TransportError.CouldNotSerializeRequest, null, null, "");
        if (ServiceClientUtils.IsMessage<T>())
            request.AdditionalHeaders.TryAdd(
                ServiceClientUtils.AcceptTypeHeader,
                ServiceClientUtils.ProtobufApplicationHeaderValue
            );

        if (isFetch && !IsForced(request))
            await Jitter(request, call.LoggedOut);
        if (call.LoggedOut.IsCancellationRequested)
            return ServiceClientUtils.LoggedOut<T>();

        using var measured = telemetry.StartNetworkTelemetry(
            request.RequestId,
            request.Microservice,
            "engweb",
            ServiceClientUtils.IsMessage<T>() ? "protobuf" : "json"
        );
        try
        {
            var asking = PerformRequest<T>(request, method, uri, body, call);
            if (await Task.WhenAny(asking, isAwaitedTooLong).WaitAsync(call.LoggedOut) != asking)
                return Unanswered<T>();
            var result = await asking;
            call.LoggedOut.ThrowIfCancellationRequested();
            if (result.PeekSuccessful())
                call.MarkSuccess();
            measured.LogResult(result);
            return result;
        }
        catch (OperationCanceledException) when (call.LoggedOut.IsCancellationRequested)
        {
            // What one player has asked for is no answer for the next, and nobody waits for it.
            return ServiceClientUtils.LoggedOut<T>();
        }
    }

    /// <summary>It may have arrived, or arrive yet.</summary>
    private static ServiceClientResult<T> Unanswered<T>() => new(TransportError.Timeout, null, null, isRetryable: true);

    /// <returns>What a fetch ends with that needn't go out now.</returns>
    private ServiceClientResult<T>? FindNeedless<T>(QSRRequest request)
    {
        if (!IsForced(request) && IsFresh(request))
        {
            Log<QSRService>.Info("Request is fresh enough {0}", () => Describe(request));
            return new ServiceClientResult<T>(default!, null, null);
        }
        if (!coordinator.IsCallInFlight(request.RequestHash))
            return null;
        Log<QSRService>.Warn("Duplicate request ignored {0}", Describe(request));
        return new ServiceClientResult<T>(
            TransportError.PreconditionFailed,
            null,
            null,
            ServiceClientUtils.DuplicateRequestRejectedMessage
        );
    }

    /// <returns>None for what can't be said in JSON.</returns>
    private (string Uri, string? Body)? Write(QSRRequest request)
    {
        try
        {
            var body = request.Data is { } data
                ? JsonConvert.SerializeObject(data, LexaJsonSerializer.ServerResponseSettings)
                : null;
            return (BuildRequestUri(request), body);
        }
        catch (Exception e)
        {
            Log<QSRService>.Error(e, "Exception while sending {0} error:{1}", GetPathForMethod(request), e.Message);
            return null;
        }
    }

    /// <summary>A request without a fetch type isn't.</summary>
    private bool IsForced(QSRRequest request) =>
        request.Force
        && !string.IsNullOrEmpty(request.FetchType)
        && !policies.IsForceDisabled(request.RequestId, request.FetchType);

    private bool IsFresh(QSRRequest request)
    {
        var freshness = policies.GetFreshnessSeconds(request.RequestId, request.FetchType);
        return coordinator.IsFreshEnough(request.RequestId, freshness)
            || coordinator.IsFreshEnough(request.RequestHash, freshness);
    }

    private Task Jitter(QSRRequest request, CancellationToken loggedOut)
    {
        var jitter = policies.GetJitterSeconds(request.RequestId, request.FetchType);
        return jitter > 0 ? Wait(TimeSpan.FromSeconds(jitter) * chance.NextDouble(), loggedOut) : Task.CompletedTask;
    }

    private async Task Wait(TimeSpan time, CancellationToken end)
    {
        try
        {
            await delays.Delay(time, end);
        }
        catch (OperationCanceledException)
        {
            // The wait is over, and whoever waited looks why.
        }
    }

    private static string Describe(QSRRequest request) =>
        $"{request.RequestId};{request.FetchType};{request.RequestHash}";
}
