/*
 * Checks EngineThreadDispatcher and an event bus and delays built on it. Elsewhere hands in work
 * from a second thread, Frame lets the stage run it, and Note records what ran and in which order.
 * Note also insists on the thread that created the test, so work on a wrong thread can't pass
 * unnoticed. The clock in TimeUtil is static, so Dispose has to put the system's back.
 */
using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Tests.Kit;

/// <summary>How work from other threads comes back to the engine's.</summary>
public class MainThreadTest : StageTest
{
    private readonly Thread _mainThread = Thread.CurrentThread;
    private readonly List<string> _seen = [];
    private readonly ManualTime _time = new();

    public MainThreadTest() => TimeUtil.Clock = _time;

    public override void Dispose()
    {
        TimeUtil.Clock = TimeProvider.System;
        base.Dispose();
    }

    [Fact]
    public void Work_runs_at_once_here_and_with_the_next_frame_from_elsewhere()
    {
        using var dispatcher = new EngineThreadDispatcher();
        dispatcher.GenerateHeartBeat()!.HeartBeat += () => Note("beat");

        dispatcher.Invoke(() => Note("here"));
        Elsewhere(() =>
        {
            dispatcher.Invoke(() => Note("first"));
            // Work that throws is logged and must not keep the work queued behind it from running.
            dispatcher.Invoke(() => throw new InvalidOperationException("on purpose"));
            dispatcher.Invoke(() => Note("second"));
        });
        Assert.Equal(["here"], _seen);

        Frame();
        // Queued work runs in the order it was handed in, and the heartbeat follows it within the
        // same frame.
        Assert.Equal(["here", "first", "second", "beat"], _seen);
        Assert.Contains("on purpose", TakeErrors()[^1]);
        Frame();
        Assert.Equal(["here", "first", "second", "beat", "beat"], _seen);
    }

    [Fact]
    public void Work_handed_in_while_a_frame_runs_waits_for_the_next()
    {
        using var dispatcher = new EngineThreadDispatcher();
        Elsewhere(() =>
            dispatcher.Invoke(() =>
            {
                Note("first");
                // The main thread waits here for the other one to hand in its work. A dispatcher
                // that held a lock while running work would hang at this point.
                Elsewhere(() => dispatcher.Invoke(() => Note("late")));
            })
        );

        Frame();
        Assert.Equal(["first"], _seen);
        Frame();
        Assert.Equal(["first", "late"], _seen);
    }

    [Fact]
    public void A_dispatcher_ends_with_its_stage_or_before()
    {
        var first = new EngineThreadDispatcher();
        var second = new EngineThreadDispatcher();

        // One dispatcher is disposed by hand, the other one by the end of its stage.
        first.Dispose();
        Stage.Dispose();

        Assert.True(first.IsDisposed);
        Assert.True(second.IsDisposed);
        // After that, work is dropped and logged, not thrown back at the caller, and no heartbeat
        // is given out.
        first.Invoke(() => Note("refused"));
        Assert.Empty(_seen);
        Assert.Null(first.GenerateHeartBeat());
        Assert.All(TakeErrors(), error => Assert.EndsWith("disposed", error));
    }

    private sealed class MoveReceived : IEvent;

    private sealed class Board(Action<string> note) : IEventSubscriber<MoveReceived>
    {
        public EventHandle<MoveReceived>? Handle;

        public void OnEvent(MoveReceived eventData) => note("move");
    }

    [Fact]
    public void An_app_hears_of_everything_on_the_main_thread()
    {
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1.2.3"));
        builder.Register<PlenkDependencyCoreUtilEngine>();
        builder.Register<PlenkDependencyCoreTasks>();
        // The bus gets the dispatcher that the container provides, so its events take the same way
        // to the main thread.
        builder.SetFactory<IEventBus>(kit => new ThreadDispatcherEventBus(kit.Get<ThreadDispatcherBase>()));
        using var plenk = builder.Build(validateDependencyUnions: true);
        var bus = plenk.Get<IEventBus>();
        var board = new Board(Note);
        bus.Subscribe(board, ref board.Handle);

        TaskUtil.Delay(TimeSpan.FromSeconds(1)).Callback(_ => Note("delay"));
        Elsewhere(() =>
        {
            bus.Dispatch(new MoveReceived());
            // Moving the manual clock makes the delay run out on the second thread, yet its
            // callback has to wait for the frame like the event.
            _time.Advance(TimeSpan.FromSeconds(1));
        });
        Assert.Empty(_seen);
        Frame();

        Assert.Equal(["move", "delay"], _seen);
        // Keeps the board reachable up to here, so that the collector can't take it before the
        // event arrives, however the bus refers to it.
        GC.KeepAlive(board);
    }

    private void Note(string what)
    {
        Assert.Same(_mainThread, Thread.CurrentThread);
        _seen.Add(what);
    }

    private static void Elsewhere(Action work)
    {
        // Start and Join make the work finish before the caller goes on, so the order in which it
        // is handed in is fixed.
        var thread = new Thread(() => work());
        thread.Start();
        thread.Join();
    }
}
