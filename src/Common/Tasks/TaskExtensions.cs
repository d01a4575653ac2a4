using System.Collections;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Common.Tasks;

/// <summary>Ways to leave a task alone, to limit its time, and to wait for it in the steps of a routine.</summary>
public static class TaskExtensions
{
    /// <summary>For a task that nobody waits for: logs its cancellation and logs and reports its failure.</summary>
    public static void DoNotAwait(this Task task, LoggerBase logger) =>
        task.Callback(completed =>
        {
            if (completed.IsCanceled)
            {
                logger.Warn("Task cancelled.");
            }
            else if (completed.Exception is { } errors)
            {
                var error = errors.InnerException ?? errors;
                CrashReporter.LogHandledException(error);
                logger.Error(error, "Task faulted.");
            }
        });

    /// <returns>The task's value, or the default one when there is none in time.</returns>
    public static async Task<T> TimeoutAfter<T>(this Task<T> task, TimeSpan timeout, T defaultValue)
        where T : struct => await task.WithTimeoutStruct(timeout) ?? defaultValue;

    /// <summary>Cancels the source if nobody has completed it in time.</summary>
    public static void TimeoutAfter<T>(
        this TaskCompletionSource<T> taskCompletionSource,
        TimeSpan timeout,
        ThreadDispatcherBase? threadDispatcher = null
    )
    {
        if (timeout < TimeSpan.Zero)
            throw new ArgumentOutOfRangeException(nameof(timeout), $"Invalid timeout: {timeout}");
        if (timeout == TimeSpan.Zero)
        {
            taskCompletionSource.TrySetCanceled();
            return;
        }

        var stopDelay = new CancellationTokenSource();
        var delay = TaskUtil.Delay(timeout, stopDelay.Token, threadDispatcher);
        Task.WhenAny(taskCompletionSource.Task, delay)
            .Callback(race =>
            {
                using (stopDelay)
                    stopDelay.Cancel();
                if (race.Result == delay)
                    taskCompletionSource.TrySetCanceled();
            });
    }

    /// <summary>
    /// Steps that last until the task has ended. A failure is logged, or ends the steps where there is no logger.
    /// </summary>
    public static IEnumerator AsEnumerator(this Task task, LoggerBase? logger = null)
    {
        while (!task.IsCompleted)
            yield return null;
        CheckFailure(task, logger);
    }

    /// <summary>As for a task without a value; a success yields its value in a last step.</summary>
    public static IEnumerator<T?> AsEnumerator<T>(this Task<T> task, LoggerBase? logger = null)
    {
        while (!task.IsCompleted)
            yield return default;
        CheckFailure(task, logger);
        if (task.IsCompletedSuccessfully)
            yield return task.Result;
    }

    /// <summary>Passes on the steps of a routine and completes the source with their end or their failure.</summary>
    public static IEnumerator WrapToTask(this IEnumerator routine, TaskCompletionSource<bool> onCompleteSource)
    {
        while (MoveNext())
            yield return routine.Current;

        bool MoveNext()
        {
            try
            {
                if (routine.MoveNext())
                    return true;
                onCompleteSource.SetResult(true);
            }
            catch (Exception e)
            {
                onCompleteSource.SetException(e);
            }
            return false;
        }
    }

    /// <returns>A task that completes with the value once the set doesn't hold it.</returns>
    public static Task<T> WhenNotContains<T>(this ObservableHashSet<T> observableHashSet, T value)
    {
        if (!observableHashSet.Contains(value))
            return Task.FromResult(value);

        var gone = new TaskCompletionSource<T>();
        observableHashSet.CollectionModified += HandleModified;
        return gone.Task;

        void HandleModified(object? sender, EventArgs e)
        {
            if (observableHashSet.Contains(value))
                return;
            observableHashSet.CollectionModified -= HandleModified;
            gone.TrySetResult(value);
        }
    }

    private static void CheckFailure(Task task, LoggerBase? logger)
    {
        if (task.Exception is not { } errors)
            return;
        if (logger is null)
            throw errors;
        logger.Error(errors, "Task faulted.");
    }
}
