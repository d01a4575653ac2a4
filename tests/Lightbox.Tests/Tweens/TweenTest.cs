/*
 * Runs single tweens over a float field or the place of a scene object and checks values, states
 * and callbacks after a count of frames. To makes a tween on _value with the default ease, which
 * has gone three quarters of the way at half the time; tests that need even steps set Ease.Linear.
 * Settings are chained on before Frame lets time pass, at sixty frames to the second. Callbacks
 * write to _log, so that their order can be compared as well as their number.
 */
using System.Collections;
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Tweening;

public class TweenTest : StageTest
{
    private readonly List<string> _log = [];
    private float _value;

    [Fact]
    public void A_tween_runs_from_where_the_value_is_when_it_starts()
    {
        var tween = To(20, 0.5f).Delay(0.5f);
        Frame(15);
        // Changed while the delay runs: the tween has to read its start when the delay is over, so
        // it goes from 10 to 20 and stands at 10 + 0.75 * 10 halfway.
        _value = 10;
        Frame(15);
        Assert.Equal(10, _value, 0.001f);

        Frame(15);
        Assert.Equal(17.5f, _value, 0.001f); // three quarters of the way, at half the time
        // Of the run itself 0.25 s of 0.5 s are over, so Elapsed is the share of the run and
        // leaves out the delay.
        Assert.Equal(0.5f, tween.Elapsed, 0.001f);
        Frame(15);
        Assert.Equal(20, _value);
        Assert.False(tween.IsActive);
    }

    [Fact]
    public void From_puts_the_start_in_at_once_and_runs_back()
    {
        _value = 10;
        // From without a number swaps the ends: 0 goes in at once, in spite of the delay, and the
        // old value 10 becomes the goal.
        To(0, 1).From().Delay(1);
        Assert.Equal(0, _value);
        Frame(120);
        Assert.Equal(10, _value);

        // With a number, From gives the start, and the goal stays 1.
        To(1, 1).From(5);
        Assert.Equal(5, _value);
        Frame(60);
        Assert.Equal(1, _value);

        // Relative counts from the current 1, so the start is 1 - 4 = -3.
        To(-4, 1).Relative().From();
        Assert.Equal(-3, _value);
        Frame(60);
        Assert.Equal(1, _value);
    }

    [Theory]
    [InlineData(LoopKind.Restart, "5 0 5 0 5 10")]
    [InlineData(LoopKind.BackAndForth, "5 10 5 0 5 10")]
    [InlineData(LoopKind.Incremental, "5 10 15 20 25 30")]
    public void Loops_go_on_in_their_way(LoopKind kind, string expected)
    {
        // A pass takes 12 frames, so the readings fall in the middle and at the end of a pass.
        // With Restart the end of a pass already reads as the start of the next, 0, but the last
        // one stays at 10.
        To(10, 0.2f).Ease(Ease.Linear).Loops(3, kind).WhenComplete(() => _log.Add("end"));

        var seen = new List<float>();
        for (var i = 0; i < 6; i++)
        {
            Frame(6);
            seen.Add(MathF.Round(_value, 3));
        }
        Assert.Equal(expected, string.Join(' ', seen));
        Assert.Equal(["end"], _log);
    }

    [Fact]
    public void Completing_runs_the_last_callback_that_was_set_and_killing_does_not()
    {
        // The second WhenComplete takes the place of the first, so "first" must not turn up in the
        // log.
        Tween Next(string name) =>
            To(10, 1)
                .WhenComplete(() => _log.Add("first"))
                .WhenComplete(() => _log.Add(name + " complete"))
                .WhenKilled(() => _log.Add(name + " killed"));

        Next("a").Kill();
        Assert.Equal(0, _value);
        Next("b").Kill(complete: true);
        Assert.Equal(10, _value);
        var gone = Next("c");
        // This tween is not kept, so completing it also ends it: both callbacks run, the one for
        // completion first.
        gone.Complete();
        Assert.Equal(["a killed", "b complete", "b killed", "c complete", "c killed"], _log);

        // What is gone stays harmless.
        _value = 3;
        gone.Play();
        gone.Restart();
        gone.Complete();
        gone.Kill(complete: true);
        Frame(70);
        Assert.Equal(3, _value);
        Assert.Equal(5, _log.Count);
    }

    [Fact]
    public void An_endless_tween_completes_at_its_start()
    {
        var tween = To(10, 0.5f).Loops(-1);
        Frame(45);
        Assert.Equal(float.PositiveInfinity, tween.Duration());

        // Without a last pass there is no end to go to, so the value returns to its start. The
        // tween stays active but stands still.
        tween.Complete();
        Frame();
        Assert.Equal(0, _value);
        Assert.True(tween is { IsActive: true, IsPlaying: false });
    }

    [Fact]
    public void A_kept_tween_can_be_played_again_and_backwards()
    {
        var tween = To(10, 0.5f).Keep().Paused().Delay(0.5f);
        Frame(60);
        Assert.Equal(0, _value);

        tween.Play();
        // These 60 frames cover the delay and the run, 0.5 s each.
        Frame(60);
        Assert.True(tween is { IsActive: true, IsComplete: true });
        tween.PlayBackwards();
        // Going back follows the same curve, so halfway the value is 7.5 and not 2.5.
        Frame(15);
        Assert.Equal(7.5f, _value, 0.001f);
        Frame(15);
        Assert.Equal(0, _value);

        tween.Restart(delay: false);
        tween.TimeScale = 2;
        // Without the delay and at double speed, 15 frames are the whole 0.5 s.
        Frame(15);
        Assert.Equal(10, _value);
    }

    [Fact]
    public void A_tween_ends_with_its_target_and_a_failing_callback_ends_nothing()
    {
        var item = new SceneObject("item");
        item.Place.ScaleTo(2, 1);
        // This callback throws after 6 frames. The error is collected, and the scale still gets to
        // 1 + 0.75 at half its time.
        To(1, 0.1f).WhenComplete(() => throw new InvalidOperationException("oops"));
        var moved = item.Place.LocalMoveTo(new Vector3(10, 0, 0), 1).WhenComplete(() => _log.Add("complete"));
        var paused = item.Place.ScaleTo(2, 1).Paused().WhenKilled(() => _log.Add("killed"));
        Frame(30);
        Assert.Equal(1.75f, item.Place.LocalScale.X, 0.001f);
        Assert.Contains("oops", Assert.Single(TakeErrors()));

        // A setter that throws ends its own tween, while the others go on.
        var broken = Tweens.Value(() => 0f, _ => throw new InvalidOperationException("broken"), 1, 1);
        Frame();
        Assert.Contains(TakeErrors(), error => error.Contains("broken"));
        Assert.True(moved.IsActive && !broken.IsActive);

        // The tweens end with the item, even the paused one, which reports that it was killed;
        // moved must not report that it is complete.
        item.Destroy();
        Frame(60);
        Assert.False(moved.IsActive || paused.IsActive || Stage.IsBusy);
        Assert.Equal(["killed"], _log);
    }

    [Fact]
    public void Two_tweens_on_one_value_both_run_and_axes_leave_each_other_alone()
    {
        var place = new SceneObject("item").Place;
        place.LocalMoveTo(Axis.X, 10, 1).Ease(Ease.Linear);
        place.LocalMoveTo(Axis.Y, 20, 1).Ease(Ease.Linear);
        var first = place.ScaleTo(3, 1);
        // Both tweens write the scale. At frame 30 the later one has the last word with 5; once it
        // is gone, the value of the first shows again.
        var second = place.ScaleTo(5, 0.5f);

        Frame(30);
        Assert.Equal(new Vector3(5, 10, 0), place.LocalPosition);
        Assert.Equal(5, place.LocalScale.X);
        Frame();
        Assert.True(first.IsPlaying && !second.IsActive);
        Assert.NotEqual(5, place.LocalScale.X);
    }

    [Fact]
    public void Turning_takes_the_shorter_way_unless_it_is_relative()
    {
        var place = new SceneObject("item").Place;
        place.LocalEuler = new Vector3(0, 0, 350);
        // From 350 to 10 it is 20 degrees forwards. Three quarters of that are 15, and 365 reads
        // as 5.
        place.TurnTo(new Vector3(0, 0, 10), 1).Ease(Ease.Linear);
        Frame(45);
        Assert.Equal(5, place.LocalEuler.Z, 0.01f);
        Frame(15);

        // A relative turn keeps its full 360 degrees; half of them added to 10 give 190.
        place.TurnTo(new Vector3(0, 0, 360), 1).Ease(Ease.Linear).Relative();
        Frame(30);
        Assert.Equal(190, place.LocalEuler.Z, 0.01f);
    }

    [Fact]
    public void Time_can_stand_still_for_all_but_the_tweens_on_real_time()
    {
        var real = 0f;
        To(10, 1);
        Tweens.Value(() => real, value => real = value, 10, 1).RealTime();

        // Set before a frame has run, so the tween on scaled time does not leave 0.
        Clock.Scale = 0;
        Frame(60);
        Assert.Equal((0, 10), (_value, real));
    }

    [Fact]
    public void Routines_wait_for_tweens()
    {
        IEnumerator Steps()
        {
            yield return To(10, 0.5f);
            _log.Add($"{_value}");
        }
        new SceneObject("item").Add<Waiter>().StartRoutine(Steps());

        Frame(29);
        Assert.Empty(_log);
        // The tween ends with the 30th frame; the one after it gives the routine room to go on.
        Frame(2);
        Assert.Equal(["10"], _log);
    }

    private ValueTween To(float value, float seconds) =>
        Tweens.Value(() => _value, set => _value = set, value, seconds);

    /// <summary>
    /// Empty, as it is just there to run a routine.
    /// </summary>
    private sealed class Waiter : Component;

    [Fact]
    public void A_tween_that_is_killed_as_it_gets_back_to_its_start_writes_no_more()
    {
        // Set uses both variables. The tween is null until Tweens.Value has returned, and isDying
        // keeps Set from touching it before then.
        var isDying = false;
        Tween tween = null!;
        tween = Tweens.Value(() => _value, Set, 10, 0.1f);
        Frame(3);
        isDying = true;
        // One frame at a hundredfold speed goes back far more than the 0.05 s that have run. The
        // tween so reaches its start within that frame, and Set kills it in the midst of the
        // write.
        tween.TimeScale = 100;
        tween.PlayBackwards();
        Frame();
        Assert.Equal(7, _value);

        void Set(float value)
        {
            _value = isDying ? 7 : value;
            if (isDying)
                tween.Kill();
        }
    }
}
