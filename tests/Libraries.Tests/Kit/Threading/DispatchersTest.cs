/*
 * Checks the dispatchers that run work at once or on a thread of their own: order, limits of the
 * queue, failing work, disposal and heartbeats. Work on another thread is followed by WaitToFinish
 * or Dispose before a test reads what it left behind.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class DispatchersTest
{
    [Fact]
    public void A_single_thread_dispatcher_runs_its_work_in_order_and_off_the_calling_thread()
    {
        using var dispatcher = new SingleThreadDispatcher();
        var order = new List<int>();
        var threads = new HashSet<Thread>();

        for (var i = 0; i < 100; i++)
        {
            // All turns of a for loop share one i, so the action, which may run later, needs a
            // copy of its own.
            var number = i;
            dispatcher.Invoke(() =>
            {
                order.Add(number);
                threads.Add(Thread.CurrentThread);
            });
        }
        dispatcher.WaitToFinish();

        Assert.Equal(Enumerable.Range(0, 100), order);
        Assert.DoesNotContain(Thread.CurrentThread, threads);
    }

    [Fact]
    public void Work_that_hands_in_work_runs_it_at_once()
    {
        // The queue has room for one action, and that one is running. The inner action must run on
        // the spot, and WaitToFinish must not wait for the very action that calls it.
        using var dispatcher = new SingleThreadDispatcher(maxQueueSize: 1);
        var order = new List<string>();

        dispatcher.Invoke(() =>
        {
            dispatcher.Invoke(() => order.Add("inner"));
            dispatcher.WaitToFinish();
            order.Add("outer");
        });
        dispatcher.WaitToFinish();

        Assert.Equal(["inner", "outer"], order);
    }

    [Fact]
    public void A_full_queue_drops_what_comes_next()
    {
        using var dispatcher = new SingleThreadDispatcher(maxQueueSize: 2);
        using var gate = new ManualResetEventSlim();
        var ran = 0;

        // The closed gate keeps the first action from ending, so it still counts towards the limit
        // of two and the third is dropped. Two run, and once the queue is free again another adds
        // 10, which makes 12.
        for (var i = 0; i < 3; i++)
            dispatcher.Invoke(() =>
            {
                gate.Wait();
                ran++;
            });
        gate.Set();
        dispatcher.WaitToFinish();
        dispatcher.Invoke(() => ran += 10);
        dispatcher.WaitToFinish();

        Assert.Equal(12, ran);
    }

    /// <summary>
    /// The rows hold live dispatchers, so they are made when the test runs instead of being listed
    /// at discovery.
    /// </summary>
    public static TheoryData<ThreadDispatcherBase> Dispatchers =>
        new() { new ImmediateThreadDispatcher(), new SingleThreadDispatcher() };

    [Theory]
    [MemberData(nameof(Dispatchers), DisableDiscoveryEnumeration = true)]
    public void A_dispatcher_survives_failing_work_and_refuses_work_once_disposed(ThreadDispatcherBase dispatcher)
    {
        var ran = 0;

        dispatcher.Invoke(() => throw new InvalidOperationException("on purpose"));
        dispatcher.Invoke(() => ran++);
        // Dispose has to finish the work handed in before it, as ran is read without further
        // waiting. What comes afterwards is ignored without an exception.
        dispatcher.Dispose();
        dispatcher.Invoke(() => ran++);

        Assert.Equal(1, ran);
        Assert.Null(dispatcher.GenerateHeartBeat());
    }

    [Fact]
    public void A_dispatcher_beats_ten_times_a_second()
    {
        var time = new ManualTime();
        using var dispatcher = new ImmediateThreadDispatcher(new TimerHeartBeatFactory(time));
        var heartBeat = Assert.IsType<TimerHeartBeat>(dispatcher.GenerateHeartBeat());
        var beats = 0;
        heartBeat.HeartBeat += () => throw new InvalidOperationException("on purpose");
        heartBeat.HeartBeat += () => beats++;

        // The first beat is due at once, even with no time passed. One second then brings ten
        // more, hence 11, although the first handler throws each time.
        time.Advance(TimeSpan.Zero);
        Assert.Equal(1, beats);
        time.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(11, beats);

        heartBeat.Dispose();
        time.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(11, beats);
    }
}
