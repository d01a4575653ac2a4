/*
 * Checks Stage.Rest, the seconds until the next frame is due: 0 for at once, infinity when nothing
 * is awaited. Each test starts something on the host, lets a few short frames pass so that it
 * settles, and then looks at the rest or ends it. Time passes only through Pass, which moves the
 * manual clock on and runs one frame.
 */
using System.Collections;
using Brisko.Core.EngineUtil;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>A stage on which nothing happens asks for no frames, and misses nothing.</summary>
public sealed class RestTest : IDisposable
{
    private readonly ManualClock _clock = new();
    private readonly Stage _stage;
    private readonly Plain _host;

    public RestTest()
    {
        _stage = new Stage(_clock, new Host(Device.Phone375));
        _host = new SceneObject("host").Add<Plain>();
        Pass(0);
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// What is begun, and the rest expected after it. Steps and conditions that name no time are
    /// looked at every 0.1 seconds, whereas an unfinished task needs no frames at all, since its
    /// end wakes the stage.
    /// </summary>
    public static TheoryData<string, Action<Component>, double> Waits =>
        new()
        {
            { "nothing", _ => { }, double.PositiveInfinity },
            { "a component that looks at something", host => host.Object.Add<Looking>(), 0.1 },
            { "one that is due soon", host => host.Object.Add<Looking>().Due = 0.05, 0.05 },
            { "one that changes the picture", host => host.Object.Add<Spin>(), 0 },
            { "a routine that waits for a frame", host => host.StartRoutine(EachFrame()), 0 },
            { "one that waits for a condition", host => host.StartRoutine(Yield(Wait.Until(() => false))), 0.1 },
            { "one that waits", host => host.StartRoutine(Yield(Wait.Seconds(5))), 5 },
            {
                "one that waits for a task",
                host => host.StartRoutine(Yield(new TaskCompletionSource().Task)),
                double.PositiveInfinity
            },
        };

    [Theory]
    [MemberData(nameof(Waits), DisableDiscoveryEnumeration = true)]
    public void The_next_frame_comes_when_something_is_due(string name, Action<Component> begin, double seconds)
    {
        begin(_host);
        // Whatever has begun shows before the stage rests.
        for (var frame = 0; frame < 4; frame++)
            Pass(0.001);

        // Infinity less infinity is NaN, which stands for a match here. The tolerance also covers
        // the 0.004 seconds of the frames above, after which a wait of 5 has 4.996 left.
        Assert.True(Math.Abs(_stage.Rest - seconds) is double.NaN or < 0.01, $"{name}: {_stage.Rest}");
    }

    [Fact]
    public void What_ends_elsewhere_wakes_the_stage()
    {
        using var dispatcher = new EngineThreadDispatcher();
        var task = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var routine = _host.StartRoutine(Yield(task.Task));
        for (var frame = 0; frame < 4; frame++)
            Pass(0.001);
        using var woken = new SemaphoreSlim(0);
        _stage.Context.Posted += () => woken.Release();

        Elsewhere(task.SetResult);
        // The continuation runs on a pool thread and may come after Elsewhere has returned, hence
        // the wait. The minute only keeps a failing test from hanging.
        Assert.True(woken.Wait(TimeSpan.FromMinutes(1)));
        Assert.Equal(0, _stage.Rest);
        Pass(0);
        Assert.True(routine.IsOver);

        // Elsewhere joins its thread while no frame runs, so Invoke has to return without waiting
        // for the stage, or the test would hang.
        Elsewhere(() => dispatcher.Invoke(() => { }));
        Assert.True(woken.Wait(TimeSpan.FromMinutes(1)));
        Assert.Equal(0, _stage.Rest);
    }

    [Fact]
    public void After_a_rest_waits_are_over_in_time_and_what_begins_then_begins_at_its_start()
    {
        var value = 0f;
        IEnumerator WaitAndMove()
        {
            yield return Wait.Seconds(5);
            Tweens.Value(() => value, next => value = next, 100, 1).Ease(Ease.Linear);
        }
        _host.StartRoutine(WaitAndMove());
        for (var frame = 0; frame < 4; frame++)
            Pass(0.001);

        Pass(_stage.Rest);

        // The tween begins in the very frame that ends the rest, and has moved on by a sixtieth of
        // its second. Had the whole rest counted for it, it would stand at 100.
        Assert.Equal(100 / 60f, value, 0.01f);
    }

    [Fact]
    public void Nobody_could_look_in_a_sleep()
    {
        _host.Object.Add<Looking>();
        var wait = _host.StartRoutine(Yield(Wait.Seconds(5)));
        for (var frame = 0; frame < 4; frame++)
            Pass(0.001);
        var (now, real) = (Clock.Now, Clock.RealNow);

        Pass(8 * 3600);

        // With a component that looks every 0.1 seconds, a gap of 28,800 seconds is no planned
        // rest. Game time takes on little of it, so the wait for 5 seconds isn't over, while real
        // time counts it all.
        Assert.InRange(Clock.Now - now, 0, 1.2);
        Assert.Equal(8 * 3600, Clock.RealNow - real, tolerance: 0.1);
        Assert.False(wait.IsOver);
    }

    private static IEnumerator Yield(object? wait)
    {
        yield return wait;
    }

    private static IEnumerator EachFrame()
    {
        while (true)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Returns only when the action is over on its thread, so that what it did can be checked at
    /// once.
    /// </summary>
    private static void Elsewhere(Action action)
    {
        var thread = new Thread(() => action());
        thread.Start();
        thread.Join();
    }

    private void Pass(double seconds)
    {
        _clock.Advance(seconds);
        _stage.RunFrame();
    }

    private sealed class Plain : Component;

    private sealed class Looking : Component, IStep
    {
        public double Due { get; set; } = double.PositiveInfinity;

        /// <summary>
        /// Has to be asked for again in each step. Infinity names no time and leaves the usual
        /// interval.
        /// </summary>
        public void Step() => Clock.WakeAt(Due);
    }
}
