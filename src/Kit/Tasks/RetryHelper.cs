/*
 * Runs an operation and runs it again after a wait when it faults or returns an unsuccessful
 * result. RunTask holds the loop: attempt, decide, log, wait, lengthen the delay. Stop and
 * ForceRetryNow reach into it from outside, one through a flag read after each attempt, the other
 * through the cancellation source of the current wait. A cancelled attempt ends the loop just as a
 * successful one does.
 */
using System.Runtime.CompilerServices;
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Tasks;

/// <summary>The name under which retries are logged unless the caller brings a logger.</summary>
public sealed class RetryHelper;

/// <summary>Repeats an operation after growing delays for as long as it fails, up to a limit.</summary>
public class RetryHelper<T>
    where T : Result
{
    private readonly Func<Task<T>> _task;
    private readonly int _maxRetries;
    private readonly TimeSpan _initialDelay;
    private readonly double _retryIntervalMultiplier;
    private readonly TimeSpan _maxRetryDelay;
    private readonly LoggerBase _log;
    private readonly ThreadDispatcherBase? _threadDispatcher;
    private readonly Func<TimeSpan, CancellationToken, ThreadDispatcherBase?, Task> _taskDelayer;
    /// <summary>
    /// Null before the first wait and again after each one ends, which makes ForceRetryNow a no-op
    /// at those times.
    /// </summary>
    private CancellationTokenSource? _retryDelayCancellationSource;

    public RetryHelper(
        Func<Task<T>> task,
        int maxRetries,
        TimeSpan initialDelay,
        double retryIntervalMultiplier,
        TimeSpan maxRetryDelay,
        LoggerBase? log = null,
        ThreadDispatcherBase? threadDispatcher = null,
        Func<TimeSpan, CancellationToken, ThreadDispatcherBase?, Task>? taskDelayer = null
    )
    {
        Preconditions.True(retryIntervalMultiplier >= 1.0);
        Preconditions.True(maxRetryDelay >= TimeSpan.Zero);
        Preconditions.True(maxRetries >= 0, "For infinite retries, set maxRetries to int.MaxValue");
        Preconditions.True(initialDelay >= TimeSpan.Zero);

        _task = task;
        _maxRetries = maxRetries;
        _initialDelay = initialDelay;
        _retryIntervalMultiplier = retryIntervalMultiplier;
        _maxRetryDelay = maxRetryDelay;
        _log = log ?? Log<RetryHelper>.Instance;
        _threadDispatcher = threadDispatcher;
        _taskDelayer = taskDelayer ?? TaskUtil.Delay;

        if (retryIntervalMultiplier == 1.0)
            _log.Warn("Linear back-off is not recommended");
        if (initialDelay == TimeSpan.Zero)
            _log.Warn("Initial retry delay should not be zero");
    }

    public bool IsStopped { get; private set; }

    /// <summary>Makes the attempt that is running, or about to, the last one. There is no way back.</summary>
    public void Stop() => IsStopped = true;

    /// <summary>Cuts short the wait for the next attempt, if one is running.</summary>
    public void ForceRetryNow() => _retryDelayCancellationSource?.Cancel();

    /// <returns>A task that ends as the last attempt did.</returns>
    public async Task<T> RunTask()
    {
        var delay = _initialDelay;
        // Counts repeats, not attempts: a limit of 3 allows four calls of the operation, and 0
        // allows one.
        for (var retries = 0; ; retries++)
        {
            var attempt = _task();
            // Waiting through EndOf keeps a fault or cancellation from leaving the loop here; the
            // checks below read the task's state instead.
            await EndOf(attempt);
            // A Stop during the wait is noticed only here, after the wait has run out and one more
            // attempt has ended. Awaiting the finished attempt then returns its result or rethrows
            // its exception.
            if (
                IsStopped
                || retries >= _maxRetries
                || attempt.IsCanceled
                || (attempt.IsCompletedSuccessfully && attempt.Result.IsSuccessful)
            )
                return await attempt;

            LogFailure(attempt, delay);
            _retryDelayCancellationSource = new CancellationTokenSource();
            // ForceRetryNow ends this task as cancelled, which EndOf swallows, so the loop goes on
            // to the next attempt.
            await EndOf(_taskDelayer(delay, _retryDelayCancellationSource.Token, _threadDispatcher));
            _retryDelayCancellationSource = null;

            _log.InfoParams(
                "{0}.{1}: retrying number {2} with delay time of {3}",
                _task.Method.DeclaringType?.FullName,
                _task.Method.Name,
                retries + 1,
                delay
            );
            // The cap is applied before the cast, so a large product is cut down first. It doesn't
            // touch the first delay: with factor 2 and a cap of 5 seconds, a start of 1 gives 1,
            // 2, 4, 5, 5, and a start of 10 gives 10, 5, 5.
            delay = TimeSpan.FromTicks((long)Math.Min(delay.Ticks * _retryIntervalMultiplier, _maxRetryDelay.Ticks));
        }
    }

    private void LogFailure(Task<T> attempt, TimeSpan delay)
    {
        var type = _task.Method.DeclaringType?.FullName;
        var method = _task.Method.Name;
        // Cancelled attempts have returned already, so one that didn't fault has completed and its
        // Result can be read without blocking.
        if (attempt.IsFaulted)
            _log.Warn(
                attempt.Exception.InnerException!,
                "{0}.{1}: Faulted, will retry in {2} seconds.",
                type,
                method,
                delay.TotalSeconds
            );
        else
            _log.WarnParams(
                "{0}.{1}: Failed, will retry in {2} seconds.  Error: {3}",
                type,
                method,
                delay.TotalSeconds,
                attempt.Result.ErrorInfo is { Error: ErrorInfo inner } ? inner.Error : attempt.Result.ErrorInfo
            );
    }

    // Waits without throwing, and goes on where the caller's awaits do.
    private static ConfiguredTaskAwaitable EndOf(Task task) =>
        task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
}
