using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Net.Engine;

/// <summary>
/// A request over the network. It repeats its transfer by itself after errors of the network, all within one time-out; an
/// answer of the server is never repeated. Each beat of the dispatcher steps it.
/// </summary>
public sealed partial class EngineWebRequest(
    WebMethod method,
    string url,
    byte[]? bytes,
    int retries,
    ThreadDispatcherBase threadDispatcher
) : WebRequestBase(method, url, bytes)
{
    private readonly TaskCompletionSource<WebResult> completion = new();
    private int retriesLeft = retries;
    private bool isSent;
    private bool disposed;
    private IHeartBeat? heartBeat;
    private Uri? address;
    private EngineWebRequestProxy? attempt;
    private long lastProgress;
    private long lastProgressTime;

    /// <summary>Tells of each error of the network, also of those that a repetition makes good.</summary>
    public event EventHandler<InternalWebErrorEventArgs>? OnInternalWebError;

    private bool IsTimedOut => TimeoutTimeSpan > TimeSpan.Zero && AgeTimeSpan >= TimeoutTimeSpan;

    public override Task<WebResult> Send()
    {
        var checks = new MultiPreconditions();
        checks.False(disposed, "disposed");
        checks.False(isSent, "sent");
        checks.NotNullOrEmpty(Url, "No URL specified for web request.");
        if (!checks.IsSuccessful)
            return Task.FromResult(Failure(WebError.UnknownError, checks.ErrorMessage));

        isSent = true;
        try
        {
            address = GetAddress(new Uri(Url, UriKind.Absolute));
        }
        catch (UriFormatException e)
        {
            var message = $"The URL given was not valid: {Url}.  Exception: {e.Message}";
            return Task.FromResult(Failure(WebError.UnknownError, message));
        }
        RaiseStarted();
        // Whoever hears of the start may have thought better of it.
        heartBeat = disposed ? null : threadDispatcher.GenerateHeartBeat();
        if (heartBeat == null)
            End(Failure(WebError.Canceled, "Request canceled."), isTold: false);
        else
        {
            StartAttempt();
            heartBeat.HeartBeat += Step;
        }
        return completion.Task;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        disposed = true;
        if (attempt != null)
            End(Failure(WebError.Canceled, "Request canceled."), isTold: false);
    }

    private void StartAttempt()
    {
        attempt = new EngineWebRequestProxy(address!, this);
        lastProgress = 0;
        lastProgressTime = TimeUtil.Clock.GetTimestamp();
    }

    private void Step()
    {
        if (attempt is not { } current)
            return;

        if (current.Progress is var progress && progress != lastProgress)
        {
            lastProgress = progress;
            lastProgressTime = TimeUtil.Clock.GetTimestamp();
        }

        if (current.Outcome is { } outcome && !HoldCompletion)
            Finish(outcome);
        else if (current.Outcome == null && IsTimedOut)
        {
            Log<EngineWebRequest>.Info("Request timed out: {0}", Secrets.HideInUrl(Url));
            End(TimedOut());
        }
        else if (
            ProgressTimeoutTimeSpan > TimeSpan.Zero
            && TimeUtil.Clock.GetElapsedTime(lastProgressTime) > ProgressTimeoutTimeSpan
        )
        {
            var message = FormattableString.Invariant(
                $"Request made no progress for {ProgressTimeoutTimeSpan.TotalSeconds} seconds and timed out."
            );
            Log<EngineWebRequest>.Info("{0}: {1}", message, Secrets.HideInUrl(Url));
            End(Failure(WebError.ProgressTimeout, message));
        }
    }

    private void Finish(TransferOutcome outcome)
    {
        if (!IsRetryableLowLevelNetworkError(outcome))
        {
            End(GetResult(outcome));
            return;
        }

        Log<EngineWebRequest>.Info("Detected low-level network error, retries left: {0}", retriesLeft);
        var willRetry = retriesLeft > 0;
        EventsUtil.SafeInvoke(
            OnInternalWebError,
            Log<EngineWebRequest>.Instance,
            this,
            new InternalWebErrorEventArgs(this, outcome.Error!, willRetry)
        );
        if (attempt == null)
            return;
        if (!willRetry)
        {
            var message = $"Gave up retrying after low-level network error: {outcome.Error}";
            Log<EngineWebRequest>.Warn(message);
            End(Failure(ErrorTexts.Interpret(outcome.Error).Error, message));
        }
        else if (IsTimedOut)
        {
            Log<EngineWebRequest>.Info("Request timed out before it could be sent: {0}", Secrets.HideInUrl(Url));
            End(TimedOut(), isTold: false);
        }
        else
        {
            retriesLeft--;
            attempt.Dispose();
            StartAttempt();
        }
    }

    private void End(WebResult result, bool isTold = true)
    {
        heartBeat?.HeartBeat -= Step;
        heartBeat?.Dispose();
        attempt?.Dispose();
        attempt = null;
        if (isTold)
            RaiseCompleted(result);
        completion.SetResult(result);
    }

    private WebResult TimedOut() =>
        Failure(
            WebError.Timeout,
            FormattableString.Invariant($"Request timed out after {TimeoutTimeSpan.TotalSeconds} seconds.")
        );

    private WebResult Failure(WebError error, string message) => new(this, null, isRetryable: true, error, message);
}
