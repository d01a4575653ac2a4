using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;

namespace Lexaloo.App;

// How often a request goes out, and what follows when it fails for good.
public sealed partial class QSRService
{
    private const int BelowMinVersionErrorCode = 418;
    private const int NotFound = 404;
    private const int MinServiceTimeoutSeconds = 5;

    /// <summary>What took longer was answered before the device slept, and has the date of then.</summary>
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromMinutes(1);

    // Whoever asks in nobody's name still names a session, so that the client takes none of its own.
    private static readonly ServiceSession Nobody = new(null, new(1), default, default, null);

    private async Task<ServiceClientResult<T>> PerformRequest<T>(
        QSRRequest request,
        WebMethod method,
        string uri,
        string? body,
        NetworkCallCoordinator.Handle call
    )
    {
        var policy = policies.GetRetryPolicy(request.RequestId, request.FetchType);
        var (attempts, timeouts) = (0, 0);
        while (true)
        {
            var (clockWishes, asked) = (TimeUtils.OffsetWishes, TimeUtil.Clock.GetTimestamp());
            var answer = await client.RequestString(
                uri,
                method,
                body,
                request.UsePublicAuthentication ? Nobody : null,
                SettingsOfAttempt(),
                GetHeaders(request, method)
            );
            if (answer.IsSuccessful)
            {
                if (
                    method != WebMethod.Delete
                    && clockWishes == TimeUtils.OffsetWishes
                    && TimeUtil.Clock.GetElapsedTime(asked) < LongestAnswer
                )
                    ParseServerDate(answer.Response);
                return await Read<T>(answer, request);
            }
            if (answer.Response?.Status == BelowMinVersionErrorCode && request.Service == settings.HqxServer)
            {
                GameEventBus.Instance.Dispatch(ForceUpdateRequiredEvent.Instance);
                return Failed<T>(answer);
            }
            if (answer.Response?.Status == NotFound && request.MayFindNothing)
                return Failed<T>(answer);

            Log<QSRService>.Warn(
                "Request unsuccessful in attempt number {0} for the endpoint {1}, with result {2}",
                attempts + timeouts + 1,
                request.Method,
                answer.Response?.Status
            );
            var isTimeout = ServiceClientUtils.IsResultTimeout(answer);
            if (isTimeout)
                timeouts++;
            else
                attempts++;
            var mayRepeat =
                attempts <= policy.RetryCount
                && timeouts <= policies.ServiceTimeoutRetries
                && client.HasUserAuth
                && !patience.IsHalfOver
                && (isTimeout || CanRetryServiceCall(answer));
            // A time-out has been waiting long enough.
            if (mayRepeat && !isTimeout)
                await WaitBeforeRepeat(policy.WaitBefore(attempts), call.LoggedOut);
            if (call.LoggedOut.IsCancellationRequested)
                return Failed<T>(answer);
            if (!mayRepeat)
            {
                if (!request.UsePublicAuthentication)
                    AccountEvents.Announce(answer, client.Session);
                return Failed<T>(answer);
            }
        }
    }

    /// <summary>Ends early when the connection returns.</summary>
    private async Task WaitBeforeRepeat(TimeSpan time, CancellationToken loggedOut)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(loggedOut);
        netStatus.StatusChanged += EndWhenOnline;
        await Wait(time, end.Token);
        netStatus.StatusChanged -= EndWhenOnline;

        void EndWhenOnline(object? sender, EventArgs e)
        {
            if (netStatus.IsOnline)
                end.Cancel();
        }
    }

    /// <summary>None for those of the client.</summary>
    private ServicesSettings? SettingsOfAttempt()
    {
        if (settings.IsLoopbackServer)
            return new ServicesSettings.Builder(client.Settings)
            {
                ServiceTimeoutTimeSpan = TimeSpan.FromMinutes(2),
                BriskoServiceUrl = "http://localhost:8944/",
                AllowCustomServiceUrl = true,
                MinimumCompressionLength = null,
            }.Build();
        return policies.ServiceTimeoutSeconds >= MinServiceTimeoutSeconds
            ? new ServicesSettings.Builder(client.Settings)
            {
                ServiceTimeoutTimeSpan = TimeSpan.FromSeconds(policies.ServiceTimeoutSeconds),
                AllowCustomServiceUrl = true,
            }.Build()
            : null;
    }

    private static bool CanRetryServiceCall(ServiceClientResult<string> answer) =>
        answer.IsRetryable || answer.Response?.Status > 499;

    private static ServiceClientResult<T> Failed<T>(ServiceClientResult<string> answer) =>
        new(answer.ErrorInfo!, answer.Request, answer.Response, answer.IsRetryable);
}
