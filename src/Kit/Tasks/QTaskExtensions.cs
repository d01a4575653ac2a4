using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Tasks;

/// <summary>
/// Callbacks that go on where an <c>await</c> would: on the main thread when they were asked for there, otherwise on the
/// thread that completes the task; at once when the task is complete already. What a callback throws fails the task that
/// is handed back.
/// </summary>
public static class QTaskExtensions
{
    // Tasks that a callback starts shall not find themselves on its scheduler.
    private const TaskContinuationOptions AtOnce =
        TaskContinuationOptions.ExecuteSynchronously | TaskContinuationOptions.HideScheduler;

    /// <summary>Runs the callback however the task ends.</summary>
    public static Task Callback<TTask>(this TTask task, Action<TTask> action)
        where TTask : Task => task.ContinueWith(_ => action(task), CancellationToken.None, AtOnce, CurrentContext());

    public static Task<TResult> Callback<TTask, TResult>(this TTask task, Func<TTask, TResult> function)
        where TTask : Task => task.ContinueWith(_ => function(task), CancellationToken.None, AtOnce, CurrentContext());

    public static Task Callback<TTask>(this TTask task, Func<TTask, Task> function)
        where TTask : Task => task.Callback<TTask, Task>(function).SynchronousUnwrap();

    public static Task<TResult> Callback<TTask, TResult>(this TTask task, Func<TTask, Task<TResult>> function)
        where TTask : Task => task.Callback<TTask, Task<TResult>>(function).SynchronousUnwrap();

    /// <summary>Runs the callback after a success; a failure or cancellation is passed on instead.</summary>
    public static Task CallbackOrForwardErrors<TTask>(this TTask task, Action<TTask> ranToCompletionAction)
        where TTask : Task =>
        task.CallbackOrForwardErrors(completed =>
        {
            ranToCompletionAction(completed);
            return Task.CompletedTask;
        });

    public static Task<TResult> CallbackOrForwardErrors<TTask, TResult>(
        this TTask task,
        Func<TTask, TResult> ranToCompletionFunction
    )
        where TTask : Task =>
        task.CallbackOrForwardErrors(completed => Task.FromResult(ranToCompletionFunction(completed)));

    public static Task CallbackOrForwardErrors<TTask>(this TTask task, Func<TTask, Task> ranToCompletionFunction)
        where TTask : Task =>
        task.Callback(completed => completed.IsCompletedSuccessfully ? ranToCompletionFunction(completed) : completed);

    public static Task<TResult> CallbackOrForwardErrors<TTask, TResult>(
        this TTask task,
        Func<TTask, Task<TResult>> ranToCompletionFunction
    )
        where TTask : Task =>
        task.Callback(completed =>
            completed.IsCompletedSuccessfully ? ranToCompletionFunction(completed)
            : completed.IsCanceled ? Canceled<TResult>()
            : Task.FromException<TResult>(FirstError(completed))
        );

    /// <summary>As <c>CallbackOrForwardErrors</c>, and logs whatever goes wrong under the given name.</summary>
    public static Task CallbackOrLogErrors<TTask>(
        this TTask task,
        LoggerBase logger,
        string loggedIfErrors,
        Action<TTask> action
    )
        where TTask : Task => task.CallbackOrLogErrors(logger, loggedIfErrors, completed =>
        {
            action(completed);
            return default(Unit);
        });

    public static Task<TResult> CallbackOrLogErrors<TTask, TResult>(
        this TTask task,
        LoggerBase logger,
        string loggedIfErrors,
        Func<TTask, TResult> function
    )
        where TTask : Task =>
        Observed(
            LogErrors(task, logger, loggedIfErrors).CallbackOrForwardErrors(LogErrors(function, logger, loggedIfErrors))
        );

    public static Task CallbackOrLogErrors<TTask>(
        this TTask task,
        LoggerBase logger,
        string loggedIfErrors,
        Func<TTask, Task> function
    )
        where TTask : Task =>
        Observed(
            LogErrors(task, logger, loggedIfErrors).CallbackOrForwardErrors(LogErrors(function, logger, loggedIfErrors))
        );

    public static Task<TResult> CallbackOrLogErrors<TTask, TResult>(
        this TTask task,
        LoggerBase logger,
        string loggedIfErrors,
        Func<TTask, Task<TResult>> function
    )
        where TTask : Task =>
        Observed(
            LogErrors(task, logger, loggedIfErrors).CallbackOrForwardErrors(LogErrors(function, logger, loggedIfErrors))
        );

    /// <summary>Ends as the inner task does, and on the thread that completes it.</summary>
    public static Task SynchronousUnwrap(this Task<Task> task) => task.Unwrap();

    public static Task<TResult> SynchronousUnwrap<TResult>(this Task<Task<TResult>> task) => task.Unwrap();

    /// <summary>Logs how the task went wrong, if it did; its value counts as checked when it is a result.</summary>
    public static Task<TResult> LogIfAnyErrors<TResult>(
        this Task<TResult> task,
        LoggerBase logger,
        string loggedIfErrors
    ) => task.CallbackOrLogErrors(logger, loggedIfErrors, completed =>
        {
            (completed.Result as Result)?.PreventUncheckedError();
            return completed;
        });

    /// <summary>Holds the task once it has completed, however it ended; canceled when that takes too long.</summary>
    public static Task<TTask> Timeout<TTask>(
        this TTask task,
        TimeSpan duration,
        ThreadDispatcherBase? threadDispatcher = null
    )
        where TTask : Task
    {
        var stopDelay = new CancellationTokenSource();
        var delay = TaskUtil.Delay(duration, stopDelay.Token, threadDispatcher);
        return Task.WhenAny(task, delay)
            .Callback(race =>
            {
                using (stopDelay)
                    stopDelay.Cancel();
                return race.Result == delay ? Canceled<TTask>() : Task.FromResult(task);
            });
    }

    /// <summary>
    /// Calls the action once, when the task has completed or when it has timed out, which the flag tells. The time-out
    /// cancels the task that is handed back, not the one waited for; zero means that there is none.
    /// </summary>
    public static Task CallbackWithTimeout<TTask>(
        this TTask task,
        Action<TTask, bool> action,
        TimeSpan timeout,
        ThreadDispatcherBase? threadDispatcher = null,
        CancellationToken forceTimeout = default
    )
        where TTask : Task
    {
        if (timeout <= TimeSpan.Zero)
            return task.Callback(completed => action(completed, false));

        var stopDelay = CancellationTokenSource.CreateLinkedTokenSource(forceTimeout);
        var delay = TaskUtil.Delay(timeout, stopDelay.Token, threadDispatcher);
        return Task.WhenAny(task, delay)
            .Callback(race =>
            {
                using (stopDelay)
                    stopDelay.Cancel();
                var timedOut = race.Result == delay;
                action(task, timedOut);
                return timedOut ? Canceled<Unit>() : task;
            });
    }

    /// <summary>
    /// The task's value, or null when it has none in time. Then the given source is canceled, so that the work behind
    /// the task can stop.
    /// </summary>
    public static async Task<T?> WithTimeoutStruct<T>(
        this Task<T> task,
        TimeSpan timeout,
        CancellationTokenSource? taskCancellationTokenSource = null,
        ThreadDispatcherBase? threadDispatcher = null
    )
        where T : struct
    {
        if (timeout < TimeSpan.Zero)
            throw new ArgumentOutOfRangeException(nameof(timeout), $"wrong timeout: {timeout}");

        if (timeout > TimeSpan.Zero)
        {
            using var stopDelay = new CancellationTokenSource();
            await Task.WhenAny(task, TaskUtil.Delay(timeout, stopDelay.Token, threadDispatcher));
            stopDelay.Cancel();
        }
        if (task.IsCompletedSuccessfully)
            return task.Result;
        taskCancellationTokenSource?.Cancel();
        return null;
    }

    private static TaskScheduler CurrentContext() =>
        SynchronizationContext.Current is null
            ? TaskScheduler.Default
            : TaskScheduler.FromCurrentSynchronizationContext();

    private static TTask LogErrors<TTask>(TTask task, LoggerBase logger, string name)
        where TTask : Task
    {
        task.Callback(completed =>
        {
            if (completed.IsCanceled)
                logger.Warn("Task '{0}' has been canceled.", name);
            else if (completed.IsFaulted)
                logger.Error(FirstError(completed), "Task '{0}' has faulted.", name);
        });
        return task;
    }

    private static Func<TTask, TResult> LogErrors<TTask, TResult>(
        Func<TTask, TResult> function,
        LoggerBase logger,
        string name
    ) =>
        task =>
        {
            try
            {
                var result = function(task);
                (result as Task)?.Callback(callback =>
                {
                    if (callback.IsFaulted)
                        LogFault(FirstError(callback));
                });
                return result;
            }
            catch (Exception e)
            {
                LogFault(e);
                throw;
            }

            void LogFault(Exception e) => logger.Error(e, "Callback for task '{0}' has faulted.", name);
        };

    // Whoever logs a failure need not look at it again.
    private static TTask Observed<TTask>(TTask task)
        where TTask : Task
    {
        task.Callback(completed => _ = completed.Exception);
        return task;
    }

    private static Task<T> Canceled<T>() => Task.FromCanceled<T>(new CancellationToken(canceled: true));

    private static Exception FirstError(Task faulted) => faulted.Exception!.InnerException!;
}
