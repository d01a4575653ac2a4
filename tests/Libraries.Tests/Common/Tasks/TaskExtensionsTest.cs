using System.Collections;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Tests.Tasks;

public sealed class TaskExtensionsTest : IDisposable
{
    private static readonly TimeSpan Second = TimeSpan.FromSeconds(1);

    private readonly ManualTime _time = new();
    private readonly RecordedLog _log = new();

    public TaskExtensionsTest() => TimeUtil.Clock = _time;

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Nobody_waits_for_a_task_but_its_end_is_not_lost()
    {
        using var reports = new RecordedCrashReports();
        var (offline, fails) = (new IOException("offline"), new TaskCompletionSource());

        Task.CompletedTask.DoNotAwait(Log<TaskExtensionsTest>.Instance);
        Task.FromCanceled(new CancellationToken(canceled: true)).DoNotAwait(Log<TaskExtensionsTest>.Instance);
        fails.Task.DoNotAwait(Log<TaskExtensionsTest>.Instance);
        Assert.Equal(["Task cancelled."], _log.Texts);

        fails.SetException([offline, new TimeoutException()]);

        Assert.Equal(["Task cancelled.", "Task faulted."], _log.Texts);
        Assert.Same(offline, _log.Messages[1].Exception);
        Assert.Equal([offline], reports.HandledExceptions);
    }

    [Fact]
    public async Task A_value_that_comes_too_late_or_never_is_the_default_one()
    {
        var score = new TaskCompletionSource<int>();
        Assert.Equal(-1, await score.Task.TimeoutAfter(TimeSpan.Zero, -1));
        Assert.Equal(-1, await Task.FromException<int>(new IOException()).TimeoutAfter(Second, -1));

        var late = score.Task.TimeoutAfter(Second, -1);
        var inTime = score.Task.TimeoutAfter(2 * Second, -1);
        _time.Advance(Second);
        score.SetResult(42);

        Assert.Equal((-1, 42), (await late, await inTime));
    }

    [Fact]
    public void A_source_that_nobody_completes_in_time_is_canceled()
    {
        TaskCompletionSource<int> answered = new(),
            forgotten = new(),
            atOnce = new();
        answered.TimeoutAfter(Second);
        forgotten.TimeoutAfter(Second);
        atOnce.TimeoutAfter(TimeSpan.Zero);
        Assert.True(atOnce.Task.IsCanceled);
        Assert.False(forgotten.Task.IsCompleted);

        answered.SetResult(1);
        _time.Advance(Second);

        Assert.Equal((true, true), (answered.Task.IsCompletedSuccessfully, forgotten.Task.IsCanceled));
        Assert.Throws<ArgumentOutOfRangeException>(() => answered.TimeoutAfter(-Second));
    }

    [Fact]
    public void A_routine_waits_for_a_task_step_by_step()
    {
        var score = new TaskCompletionSource<int>();
        var steps = score.Task.AsEnumerator();

        Assert.Equal((true, 0), (steps.MoveNext(), steps.Current));
        score.SetResult(42);
        Assert.Equal((true, 42), (steps.MoveNext(), steps.Current));
        Assert.False(steps.MoveNext());
    }

    [Fact]
    public void The_failure_of_a_task_is_logged_or_ends_the_routine()
    {
        var failed = Task.FromException(new IOException("offline"));

        Assert.Throws<AggregateException>(() => failed.AsEnumerator().MoveNext());
        Assert.Empty(_log.Texts);
        Assert.False(failed.AsEnumerator(Log<TaskExtensionsTest>.Instance).MoveNext());
        Assert.Equal(["Task faulted."], _log.Texts);
        Assert.False(Task.FromCanceled<int>(new CancellationToken(canceled: true)).AsEnumerator().MoveNext());
    }

    [Fact]
    public void A_task_waits_for_the_end_of_a_routine()
    {
        TaskCompletionSource<bool> ends = new(),
            fails = new();

        Assert.Equal(["left", "right"], Run(Steps(failure: null).WrapToTask(ends)));
        Assert.Equal(["left", "right"], Run(Steps(new IOException("offline")).WrapToTask(fails)));

        Assert.True(ends.Task.IsCompletedSuccessfully);
        Assert.IsType<IOException>(fails.Task.Exception!.InnerException);

        static IEnumerator Steps(Exception? failure)
        {
            yield return "left";
            yield return "right";
            if (failure is not null)
                throw failure;
        }

        static List<object?> Run(IEnumerator routine)
        {
            var steps = new List<object?>();
            while (routine.MoveNext())
                steps.Add(routine.Current);
            return steps;
        }
    }

    [Fact]
    public void A_task_waits_until_a_set_has_lost_a_value()
    {
        var loading = new ObservableHashSet<string> { "board", "rack" };
        var board = loading.WhenNotContains("board");

        loading.Remove("rack");
        Assert.False(board.IsCompleted);
        loading.Remove("board");

        Assert.True(board.IsCompleted);
        Assert.True(loading.WhenNotContains("chat").IsCompleted);
    }

    [Fact]
    public void There_is_one_engine_thread()
    {
        var other = new Thread(() => { });

        other.SetAsEngineThread();
        Assert.Empty(_log.Texts);
        Thread.CurrentThread.SetAsEngineThread();

        Assert.Equal(["Attempting to reset engine thread while application is running!"], _log.Texts);
        Assert.Equal((true, false), (Thread.CurrentThread.IsEngineThread(), other.IsEngineThread()));
    }
}
