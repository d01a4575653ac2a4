/*
 * Checks delays and time limits of tasks against a clock that the test moves by hand, so nothing
 * waits for real time. The constructor puts that clock and a dispatcher factory into static
 * members of TimeUtil and TaskUtil, which has to happen before a test starts a delay. xUnit makes
 * a new instance for each test, so _time and _answer start fresh. A test then ends _answer, moves
 * _time or cancels a token, and looks at what became of the task.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public sealed class TimeoutsTest
{
    private static readonly TimeSpan Second = TimeSpan.FromSeconds(1);

    private readonly ManualTime _time = new();
    private readonly TaskCompletionSource<int> _answer = new();

    public TimeoutsTest()
    {
        TimeUtil.Clock = _time;
        TaskUtil.SetThreadDispatcherFactory(() => new ImmediateThreadDispatcher());
    }

    [Fact]
    public void A_delay_ends_on_its_dispatcher()
    {
        var dispatcher = new ManualDispatcher();
        var delay = TaskUtil.Delay(Second, dispatcher);

        // That the time is up isn't enough: the delay ends only once the dispatcher runs what it
        // was given.
        _time.Advance(Second);
        Assert.False(delay.IsCompleted);
        dispatcher.RunAll();

        Assert.True(delay.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_delay_outlives_its_dispatcher()
    {
        var dispatcher = new ManualDispatcher();
        var delay = TaskUtil.Delay(Second, dispatcher);
        dispatcher.Dispose();

        // RunAll is never called here, so the delay has to end without its dispatcher, or whoever
        // awaits it would wait forever.
        _time.Advance(Second);

        Assert.True(delay.IsCompletedSuccessfully);
    }

    [Fact]
    public async Task A_delay_can_be_canceled()
    {
        using var cancellation = new CancellationTokenSource();
        var delay = TaskUtil.Delay(Second, cancellation.Token);

        cancellation.Cancel();

        await Assert.ThrowsAsync<TaskCanceledException>(() => delay);
    }

    [Fact]
    public async Task A_task_in_time_is_handed_back_even_when_it_failed()
    {
        var inTime = _answer.Task.Timeout(Second);

        _answer.SetException(new IOException("disk"));
        _time.Advance(Second);

        // Timeout hands back the task itself, not its value. Awaiting inTime therefore doesn't
        // throw the IOException, which shows only when the inner task is awaited.
        Assert.Same(_answer.Task, await inTime);
    }

    [Fact]
    public void A_task_that_takes_too_long_is_given_up()
    {
        var inTime = _answer.Task.Timeout(Second);

        _time.Advance(Second);

        Assert.True(inTime.IsCanceled);
        // Only the waiting is canceled; the task goes on.
        Assert.False(_answer.Task.IsCompleted);
    }

    [Theory]
    [InlineData("answer", false)]
    [InlineData("time", true)]
    [InlineData("force", true)]
    public async Task A_callback_with_a_time_out_is_called_once(string first, bool expected)
    {
        using var force = new CancellationTokenSource();
        var calls = new List<bool>();
        var handled = _answer.Task.CallbackWithTimeout(
            (_, timedOut) => calls.Add(timedOut),
            Second,
            forceTimeout: force.Token
        );

        if (first == "answer")
            _answer.SetResult(7);
        else if (first == "force")
            force.Cancel();
        else
            _time.Advance(Second);
        // WhenAny waits for the end without throwing, as handled is canceled in two of the three
        // cases. After that the other triggers follow, to show that they don't call back again.
        // TrySetResult is needed because the answer may already be set.
        await Task.WhenAny(handled);
        _time.Advance(Second);
        _answer.TrySetResult(7);

        Assert.Equal([expected], calls);
        Assert.Equal(expected, handled.IsCanceled);
    }

    [Fact]
    public async Task Without_a_time_out_the_callback_waits_for_the_task()
    {
        bool? timedOut = null;
        // Zero means no limit here, whereas WithTimeoutStruct takes it as no waiting at all: a
        // finished task still gives 7, a pending one null.
        var handled = _answer.Task.CallbackWithTimeout((_, flag) => timedOut = flag, TimeSpan.Zero);

        _time.Advance(Second);
        Assert.Null(timedOut);
        _answer.SetResult(7);
        await handled;

        Assert.False(timedOut);
    }

    [Fact]
    public async Task A_value_comes_in_time_or_its_work_is_canceled()
    {
        using var work = new CancellationTokenSource();

        Assert.Equal(7, await Task.FromResult(7).WithTimeoutStruct(Second, work));
        Assert.Equal(7, await Task.FromResult(7).WithTimeoutStruct(TimeSpan.Zero, work));
        Assert.False(work.IsCancellationRequested);

        // Running out of time gives null instead of an exception and cancels the source that was
        // passed along. The two calls in time above left it alone.
        var late = _answer.Task.WithTimeoutStruct(Second, work);
        _time.Advance(Second);
        Assert.Null(await late);
        Assert.True(work.IsCancellationRequested);

        Assert.Null(await _answer.Task.WithTimeoutStruct(TimeSpan.Zero));
        var wrong = await Assert.ThrowsAsync<ArgumentOutOfRangeException>(() =>
            _answer.Task.WithTimeoutStruct(-Second)
        );
        Assert.StartsWith("wrong timeout: -00:00:01", wrong.Message);
    }
}
