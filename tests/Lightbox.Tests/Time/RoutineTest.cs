/*
 * Checks when routines go on, how they fail and what is left of them once they are stopped. Most
 * tests start small local iterators on _host, run frames by hand and compare what the iterators
 * wrote to _seen. Failures don't reach the caller of StartRoutine or Frame: they are kept in the
 * routine's Error and reported as text, which TakeErrors hands over.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class RoutineTest : StageTest
{
    private readonly Component _host;
    private readonly List<string> _seen = [];

    public RoutineTest() => _host = new SceneObject("host").Add<Diary>();

    [Fact]
    public void The_first_step_runs_in_the_start_call_and_inner_steps_run_first()
    {
        IEnumerator Inner()
        {
            _seen.Add("inner");
            yield return Wait.Frame;
            _seen.Add("inner end");
        }
        IEnumerator Outer()
        {
            yield return Inner();
            _seen.Add("outer end");
        }

        var routine = _host.StartRoutine(Outer());
        Assert.Equal(["inner"], _seen);
        Frame();
        // The end of the inner steps costs no frame of its own: the outer ones go on in the same
        // frame.
        Assert.Equal(["inner", "inner end", "outer end"], _seen);
        Assert.True(routine.IsOver);
    }

    /// <summary>
    /// Expected frames at half speed: 0.2 seconds of game time take 0.4 real ones, or 24 frames at
    /// 60 a second. The condition starts after one frame has run, so four more bring the count to
    /// 5. Even a finished task takes one frame.
    /// </summary>
    public static TheoryData<string, object?, int> Waits =>
        new()
        {
            { "a frame", Wait.Frame, 1 },
            { "seconds", Wait.Seconds(0.2f), 24 },
            { "a condition", Wait.Until(() => Clock.Frame >= 5), 4 },
            { "a finished task", Task.CompletedTask, 1 },
        };

    [Theory]
    [MemberData(nameof(Waits), DisableDiscoveryEnumeration = true)]
    public void Each_wait_lasts_as_long_as_it_says_and_can_be_used_again(string name, object? wait, int frames)
    {
        IEnumerator Steps()
        {
            yield return wait;
        }
        Frame();
        Clock.Scale = 0.5f;

        var first = _host.StartRoutine(Steps());
        var passed = 0;
        for (; !first.IsOver; passed++)
            Frame();
        Assert.True(passed == frames, $"{name}: {passed} frames");

        var second = _host.StartRoutine(Steps());
        // The same wait object serves both routines, so it must not remember that it is over. By
        // now the condition is true from the start, and still the routine doesn't end within the
        // start call.
        Assert.False(second.IsOver);
    }

    [Fact]
    public void A_wait_for_the_end_of_the_frame_ends_after_the_drawing()
    {
        IEnumerator Steps()
        {
            yield return Wait.EndOfFrame;
            _seen.Add("end");
        }
        Stage.Drawing += () => _seen.Add("drawn");
        _host.StartRoutine(Steps());
        Frame();
        // Both happen within one frame, the drawing first.
        Assert.Equal(["drawn", "end"], _seen);
    }

    [Fact]
    public void A_failure_ends_the_routine_and_whoever_waits_for_it()
    {
        IEnumerator Fail()
        {
            yield return Wait.Frame;
            throw new FormatException("Bad.");
        }
        IEnumerator WaitFor(object awaited)
        {
            yield return awaited;
            _seen.Add("went on");
        }
        var failing = _host.StartRoutine(Fail());
        var waiting = _host.StartRoutine(WaitFor(failing));
        var task = _host.StartRoutine(WaitFor(Task.FromException(new FormatException("Worse."))));

        Frame();

        Assert.Empty(_seen);
        // The waiting routine takes over the very same exception. It isn't reported a second time:
        // the list below has one entry for each cause.
        Assert.Same(failing.Error, waiting.Error);
        // The exception of the task itself, not an AggregateException around it.
        Assert.IsType<FormatException>(task.Error);
        Assert.Equal(["FormatException: Bad. (host, Diary)", "FormatException: Worse. (host, Diary)"], TakeErrors());
    }

    [Fact]
    public void A_condition_that_fails_ends_only_the_routine_that_waits_for_it()
    {
        IEnumerator WaitFor(object? awaited)
        {
            yield return awaited;
            _seen.Add("went on");
        }
        var failing = _host.StartRoutine(WaitFor(Wait.Until(static () => throw new FormatException("Bad."))));
        _host.StartRoutine(WaitFor(Wait.Frame));
        Frame();
        // The second routine was started after the failing one and still goes on in the same
        // frame.
        Assert.Equal(["went on"], _seen);
        Assert.IsType<FormatException>(failing.Error);
        Assert.Equal(["FormatException: Bad. (host, Diary)"], TakeErrors());
    }

    [Fact]
    public void Stopping_runs_the_finally_blocks()
    {
        IEnumerator Steps()
        {
            try
            {
                yield return Wait.Frame;
            }
            finally
            {
                _seen.Add("closed");
            }
        }
        _host.StopRoutine(_host.StartRoutine(Steps()));
        // No frame is run in between, so the block has to run within StopRoutine itself.
        Assert.Equal(["closed"], _seen);
    }

    [Fact]
    public void Nothing_holds_a_routine_that_was_stopped()
    {
        var other = _host.StartRoutine(Forever());
        var stopped = new List<WeakReference>();
        StartAndStop();
        // Gives the stage a frame in which to let go of routines that were stopped.
        Frame();
        GC.Collect();
        Assert.DoesNotContain(stopped, routine => routine.IsAlive);
        Assert.False(other.IsOver);

        // Not inlined, so that no local variable on the stack keeps a routine alive during the
        // collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void StartAndStop()
        {
            // A stopped routine could be held by the list of those that wait for a frame, or by
            // another routine it was waiting for. That other one runs on throughout, so a
            // reference left in it would show.
            foreach (var wait in new object?[] { Wait.Frame, other })
            {
                var routine = _host.StartRoutine(new[] { wait }.GetEnumerator());
                _host.StopRoutine(routine);
                stopped.Add(new(routine));
            }
        }

        static IEnumerator Forever()
        {
            while (true)
                yield return Wait.Frame;
        }
    }

    [Fact]
    public void A_routine_on_an_inactive_object_is_an_error()
    {
        _host.Object.Active = false;
        // Nothing is thrown: the caller gets a routine that is already over, and the error is
        // reported.
        Assert.True(_host.StartRoutine(Array.Empty<object>().GetEnumerator()).IsOver);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Awaiters_continue_at_once_on_the_stage_thread_and_in_the_next_frame_from_another()
    {
        var here = new TaskCompletionSource();
        var elsewhere = new TaskCompletionSource();
        // The await takes up the synchronization context of the stage thread, and that decides
        // where the rest of the method runs.
        async void Follow(Task task, string name)
        {
            await task;
            _seen.Add($"{name} {Environment.CurrentManagedThreadId}");
        }
        Follow(here.Task, "here");
        Follow(elsewhere.Task, "elsewhere");

        here.SetResult();
        Assert.Equal([$"here {Environment.CurrentManagedThreadId}"], _seen);

        var worker = new Thread(elsewhere.SetResult);
        worker.Start();
        worker.Join();
        // Still only the first entry: the worker has ended, but what follows its await waits for
        // the frame and then runs on this thread.
        Assert.Single(_seen);
        Frame();
        Assert.Equal($"elsewhere {Environment.CurrentManagedThreadId}", _seen[^1]);
    }
}
