/*
 * Sends one web request through one or more EngineWebRequestProxy transfers, one after another,
 * and completes a single task with the result. Send checks the request, starts the first transfer
 * and subscribes Step to the heart beat. Step polls the transfer's progress and outcome; Finish
 * then either starts another transfer or hands over to End, which cleans up and completes the
 * task. A non-null _attempt marks a request that is running and still owes its task a result.
 */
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
    NetSettings settings,
    ThreadDispatcherBase threadDispatcher
) : WebRequestBase(method, url, bytes)
{
    private readonly TaskCompletionSource<WebResult> _completion = new();
    /// <summary>
    /// Counts repetitions, not transfers: with 3, up to four transfers run before the request gives
    /// up.
    /// </summary>
    private int _retriesLeft = settings.MaxInternalErrorRetries;
    private bool _isSent;
    private bool _disposed;
    private IHeartBeat? _heartBeat;
    private Uri? _address;
    private EngineWebRequestProxy? _attempt;
    private long _lastProgress;
    private long _lastProgressTime;

    /// <summary>Tells of each error of the network, also of those that a repetition makes good.</summary>
    public event EventHandler<InternalWebErrorEventArgs>? OnInternalWebError;

    /// <summary>Whether the network has it. Its end is told with the dispatcher's next beat.</summary>
    public bool IsUnderWay => _attempt is { Outcome: null };

    /// <summary>
    /// Zero or less turns the time-out off; an age equal to the limit already counts as expired.
    /// </summary>
    private bool IsTimedOut => TimeoutTimeSpan > TimeSpan.Zero && AgeTimeSpan >= TimeoutTimeSpan;

    public override Task<WebResult> Send()
    {
        var checks = new MultiPreconditions();
        checks.False(_disposed, "disposed");
        checks.False(_isSent, "sent");
        checks.NotNullOrEmpty(Url, "No URL specified for web request.");
        // Misuse comes back as a failed result, not as an exception, and raises no event.
        if (!checks.IsSuccessful)
            return Task.FromResult(Failure(WebError.UnknownError, checks.ErrorMessage));

        // Set before the address is parsed, so a malformed URL uses the request up and a second
        // Send fails.
        _isSent = true;
        try
        {
            _address = GetAddress(new Uri(Url, UriKind.Absolute));
        }
        catch (UriFormatException e)
        {
            var message = $"The URL given was not valid: {Url}.  Exception: {e.Message}";
            return Task.FromResult(Failure(WebError.UnknownError, message));
        }
        RaiseStarted();
        // Whoever hears of the start may have thought better of it.
        _heartBeat = _disposed ? null : threadDispatcher.GenerateHeartBeat();
        // A handler that disposes the request during RaiseStarted finds no attempt to end, so the
        // task has to be completed here.
        if (_heartBeat == null)
            End(Failure(WebError.Canceled, "Request canceled."), isTold: false);
        else
        {
            StartAttempt();
            _heartBeat.HeartBeat += Step;
        }
        return _completion.Task;
    }

    protected override void Dispose(bool disposing)
    {
        if (_disposed)
            return;
        _disposed = true;
        // Without a running attempt no task waits: either Send has yet to run and will refuse, or
        // End has completed the task already.
        if (_attempt != null)
            End(Failure(WebError.Canceled, "Request canceled."), isTold: false);
    }

    private void StartAttempt()
    {
        _attempt = new EngineWebRequestProxy(_address!, this, settings, WakeDispatcher);
        // A new transfer counts its bytes from zero and gets a full progress time-out of its own.
        _lastProgress = 0;
        _lastProgressTime = TimeUtil.Clock.GetTimestamp();
    }

    // The dispatcher's heart beats slowly while the app rests.
    private void WakeDispatcher()
    {
        // The empty action only prompts the dispatcher, since this is called on any thread; the
        // outcome itself is read by Step.
        if (!threadDispatcher.IsDisposed)
            threadDispatcher.Invoke(static () => { });
    }

    private void Step()
    {
        if (_attempt is not { } current)
            return;

        if (current.Progress is var progress && progress != _lastProgress)
        {
            _lastProgress = progress;
            _lastProgressTime = TimeUtil.Clock.GetTimestamp();
        }

        // The outcome is looked at before the time-out, so an answer that is there on the beat at
        // which the time runs out still counts. While HoldCompletion is set, the outcome waits for
        // a later beat.
        if (current.Outcome is { } outcome && !HoldCompletion)
            Finish(outcome);
        else if (current.Outcome == null && IsTimedOut)
        {
            Log<EngineWebRequest>.Info("Request timed out: {0}", Secrets.HideInUrl(Url));
            End(TimedOut());
        }
        else if (
            ProgressTimeoutTimeSpan > TimeSpan.Zero
            && TimeUtil.Clock.GetElapsedTime(_lastProgressTime) > ProgressTimeoutTimeSpan
        )
        {
            // The invariant culture keeps the text alike everywhere: 2.5 seconds never turns into
            // "2,5".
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

        Log<EngineWebRequest>.Info("Detected low-level network error, retries left: {0}", _retriesLeft);
        var willRetry = _retriesLeft > 0;
        EventsUtil.SafeInvoke(
            OnInternalWebError,
            Log<EngineWebRequest>.Instance,
            this,
            new InternalWebErrorEventArgs(this, outcome.Error!, willRetry)
        );
        // A listener may have disposed the request just now. End has then completed the task, and
        // going on would start a transfer that nobody owns or complete the task twice.
        if (_attempt == null)
            return;
        // Looked at before the time-out: with no retries left, the network error is reported even
        // if the time has run out too.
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
            _retriesLeft--;
            _attempt.Dispose();
            StartAttempt();
        }
    }

    /// <summary>
    /// Each request may come through here only once, as SetResult throws on a second call. The
    /// attempt is cleared before RaiseCompleted, so a handler that disposes the request doesn't end
    /// it again. The task is completed last because code awaiting it may run inside SetResult and
    /// should find everything released.
    /// </summary>
    private void End(WebResult result, bool isTold = true)
    {
        _heartBeat?.HeartBeat -= Step;
        _heartBeat?.Dispose();
        _attempt?.Dispose();
        _attempt = null;
        if (isTold)
            RaiseCompleted(result);
        _completion.SetResult(result);
    }

    private WebResult TimedOut() =>
        Failure(
            WebError.Timeout,
            FormattableString.Invariant($"Request timed out after {TimeoutTimeSpan.TotalSeconds} seconds.")
        );

    private WebResult Failure(WebError error, string message) => new(this, null, isRetryable: true, error, message);
}
