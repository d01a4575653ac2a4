/*
 * Checks the extension methods that attach callbacks to tasks. Callback runs however the task
 * ends, CallbackOrForwardErrors runs only on success, and the logging variants pass the outcome
 * on. Three ready-made tasks supply a success, a failure and a cancellation, and PostedWork plays
 * the part of a main thread whose queued work runs when the test says so.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class CallbacksTest
{
    private static readonly LoggerBase Log = Log<CallbacksTest>.Instance;
    /// <summary>
    /// One shared instance, so that the tests can check by reference that the exception arrives
    /// unwrapped.
    /// </summary>
    private static readonly IOException Disk = new("disk");

    private static Task<int> Good => Task.FromResult(7);

    private static Task<int> Failed => Task.FromException<int>(Disk);

    /// <summary>
    /// Task.FromCanceled demands a token that is already cancelled, hence the true.
    /// </summary>
    private static Task<int> Canceled => Task.FromCanceled<int>(new CancellationToken(true));

    [Fact]
    public async Task A_callback_runs_on_the_thread_that_completes_the_task()
    {
        var source = new TaskCompletionSource<int>();
        Thread? callbackThread = null;
        var doubled = source.Task.Callback(task =>
        {
            callbackThread = Thread.CurrentThread;
            return task.Result * 2;
        });

        // The callback runs inside this call, so the thread has been recorded by the time it
        // returns.
        source.SetResult(21);

        Assert.Equal(Thread.CurrentThread, callbackThread);
        Assert.Equal(42, await doubled);
    }

    [Fact]
    public async Task A_callback_that_the_main_thread_asked_for_comes_back_to_it()
    {
        var main = new PostedWork();
        var source = new TaskCompletionSource<int>();
        Task<int> doubled;
        var before = SynchronizationContext.Current;
        // The context must be in place when the callback is attached, since that is the moment
        // that decides where it will run.
        SynchronizationContext.SetSynchronizationContext(main);
        try
        {
            doubled = source.Task.Callback(task => task.Result * 2);
            // For a task that is already complete the callback runs at once, without going through
            // the queue.
            Assert.True(Good.Callback(_ => { }).IsCompleted);
        }
        finally
        {
            // Restored before the await below, which would otherwise post its continuation to a
            // queue that nobody empties any more.
            SynchronizationContext.SetSynchronizationContext(before);
        }

        source.SetResult(21);
        // Completing the source only queues the callback; Run has to execute it before the result
        // exists.
        Assert.False(doubled.IsCompleted);

        main.Run();
        Assert.Equal(42, await doubled);
    }

    [Fact]
    public async Task A_plain_callback_runs_however_the_task_ends()
    {
        // Task.Exception is an AggregateException, so the original one is read from
        // InnerException.
        Assert.Equal(Disk, await Failed.Callback(task => task.Exception!.InnerException));
        Assert.True(await Canceled.Callback(task => task.IsCanceled));
        // A callback that returns a task is unwrapped, so the await gives 7 and not the inner
        // task.
        Assert.Equal(7, await Good.Callback(task => task));
    }

    [Fact]
    public async Task An_error_or_a_cancellation_takes_the_place_of_the_callback()
    {
        Assert.Equal(8, await Good.CallbackOrForwardErrors(task => task.Result + 1));
        Assert.Equal(8, await Good.CallbackOrForwardErrors(task => Task.FromResult(task.Result + 1)));
        Assert.Same(Disk, await Assert.ThrowsAsync<IOException>(() => Failed.CallbackOrForwardErrors(Unreachable)));
        Assert.True(Canceled.CallbackOrForwardErrors(Unreachable).IsCanceled);
        Assert.True(Canceled.CallbackOrForwardErrors(task => Task.FromResult(Unreachable(task))).IsCanceled);
        // The block body returns nothing, which selects the form for callbacks without a result.
        Assert.True(
            Canceled
                .CallbackOrForwardErrors(task =>
                {
                    _ = Unreachable(task);
                })
                .IsCanceled
        );

        static int Unreachable(Task<int> task) => throw new InvalidOperationException("There was no success.");
    }

    [Fact]
    public async Task What_a_callback_throws_fails_the_task_handed_back()
    {
        static int Fail(Task<int> task) => throw Disk;

        Assert.Same(Disk, await Assert.ThrowsAsync<IOException>(() => Good.Callback(Fail)));
        Assert.Same(Disk, await Assert.ThrowsAsync<IOException>(() => Good.CallbackOrForwardErrors(Fail)));
        Assert.Same(Disk, await Assert.ThrowsAsync<IOException>(() => Good.CallbackOrLogErrors(Log, "Good", Fail)));
    }

    [Fact]
    public async Task Logging_errors_changes_nothing_of_how_a_task_ends()
    {
        var result = Result.Error("full");

        Assert.Same(result, await Task.FromResult(result).LogIfAnyErrors(Log, "Save"));
        // Logging counts as looking at the error, so the result is marked as checked.
        Assert.True(result.ErrorChecked);
        Assert.Same(Disk, await Assert.ThrowsAsync<IOException>(() => Failed.LogIfAnyErrors(Log, "Save")));
        Assert.True(Canceled.LogIfAnyErrors(Log, "Save").IsCanceled);
    }

    private sealed class PostedWork : SynchronizationContext
    {
        private readonly Queue<Action> _work = [];

        public override void Post(SendOrPostCallback callback, object? state) => _work.Enqueue(() => callback(state));

        /// <summary>
        /// Also runs work that is queued while it is running, because it takes entries until none
        /// is left.
        /// </summary>
        public void Run()
        {
            while (_work.TryDequeue(out var work))
                work();
        }
    }
}
