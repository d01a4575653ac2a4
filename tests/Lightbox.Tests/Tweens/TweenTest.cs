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
        _value = 10;
        Frame(15);
        Assert.Equal(10, _value, 0.001f);

        Frame(15);
        Assert.Equal(17.5f, _value, 0.001f); // three quarters of the way, at half the time
        Assert.Equal(0.5f, tween.Elapsed, 0.001f);
        Frame(15);
        Assert.Equal(20, _value);
        Assert.False(tween.IsActive);
    }

    [Fact]
    public void From_puts_the_start_in_at_once_and_runs_back()
    {
        _value = 10;
        To(0, 1).From().Delay(1);
        Assert.Equal(0, _value);
        Frame(120);
        Assert.Equal(10, _value);

        To(1, 1).From(5);
        Assert.Equal(5, _value);
        Frame(60);
        Assert.Equal(1, _value);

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
        To(10, 0.2f)
            .Ease(Ease.Linear)
            .Loops(3, kind)
            .WhenLooped(() => _log.Add("loop"))
            .WhenComplete(() => _log.Add("end"));

        var seen = new List<float>();
        for (var i = 0; i < 6; i++)
        {
            Frame(6);
            seen.Add(MathF.Round(_value, 3));
        }
        Assert.Equal(expected, string.Join(' ', seen));
        Assert.Equal(["loop", "loop", "loop", "end"], _log);
    }

    [Fact]
    public void Completing_runs_the_last_callback_that_was_set_and_killing_does_not()
    {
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
        Frame(60);
        Assert.True(tween is { IsActive: true, IsComplete: true });
        tween.PlayBackwards();
        Frame(15);
        Assert.Equal(7.5f, _value, 0.001f);
        Frame(15);
        Assert.Equal(0, _value);

        tween.Restart(delay: false);
        tween.TimeScale = 2;
        Frame(15);
        Assert.Equal(10, _value);
    }

    [Fact]
    public void A_tween_ends_with_its_target_and_a_failing_callback_ends_nothing()
    {
        var item = new SceneObject("item");
        item.Place.ScaleTo(2, 1).WhenStepped(() => throw new InvalidOperationException("oops"));
        var moved = item.Place.LocalMoveTo(new Vector3(10, 0, 0), 1).WhenComplete(() => _log.Add("complete"));
        var paused = item.Place.ScaleTo(2, 1).Paused().WhenKilled(() => _log.Add("killed"));
        Frame(30);
        Assert.Equal(1.75f, item.Place.LocalScale.X, 0.001f);
        Assert.All(TakeErrors(), error => Assert.Contains("oops", error));

        var broken = Tweens.Value(() => 0f, _ => throw new InvalidOperationException("broken"), 1, 1);
        Frame();
        Assert.Contains(TakeErrors(), error => error.Contains("broken"));
        Assert.True(moved.IsActive && !broken.IsActive);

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
        place.TurnTo(new Vector3(0, 0, 10), 1).Ease(Ease.Linear);
        Frame(45);
        Assert.Equal(5, place.LocalEuler.Z, 0.01f);
        Frame(15);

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
        Frame(2);
        Assert.Equal(["10"], _log);
    }

    [Fact]
    public void A_text_is_revealed_letter_by_letter()
    {
        var label = new SceneObject("item").Add<Label>();
        label.Text = "2/9";
        label.TypeTo("<b>10</b>/9", 1).Ease(Ease.Linear);
        Frame(15);
        Assert.Equal("<b>1", label.Text);
        Frame(45);
        Assert.Equal("<b>10</b>/9", label.Text);

        label.Text = "2/9";
        label.TypeTo("3/9", 0.3f).Ease(Ease.Linear);
        Frame(3);
        Assert.Equal("2/9", label.Text);
        Frame(4);
        Assert.Equal("3/9", label.Text);
    }

    private ValueTween To(float value, float seconds) =>
        Tweens.Value(() => _value, set => _value = set, value, seconds);

    private sealed class Waiter : Component;

    [Fact]
    public void A_callback_on_the_way_may_ask_for_the_end()
    {
        Tween tween = null!;
        tween = To(10, 1)
            .WhenStepped(() =>
            {
                if (_value > 5)
                    tween.Kill(complete: true);
            })
            .WhenComplete(() => _log.Add("end"))
            .WhenKilled(() => _log.Add("gone"));
        Frame(30);
        Assert.Equal((10, false), (_value, tween.IsActive));
        Assert.Equal(["end", "gone"], _log);
    }

    [Fact]
    public void A_tween_that_is_killed_as_it_starts_changes_nothing()
    {
        Tween tween = null!;
        tween = To(10, 0).WhenStarted(() => tween.Kill()).WhenStepped(() => _log.Add("step"));
        Frame();
        Assert.Equal(0, _value);
        Assert.Empty(_log);
    }

    [Fact]
    public void A_tween_that_is_killed_as_it_gets_back_to_its_start_writes_no_more()
    {
        var tween = Tweens.Value(() => _value, value => _value = value, 10, 0.1f);
        Frame(3);
        tween.WhenStepped(() =>
        {
            tween.Kill();
            _value = 7;
        });
        tween.TimeScale = 100;
        tween.PlayBackwards();
        Frame();
        Assert.Equal(7, _value);
    }

    [Fact]
    public void A_text_that_gives_way_to_another_is_never_cut_within_a_letter()
    {
        var label = new SceneObject("text").Add<Label>();
        label.Text = "👍🏽👍🏽";
        label.TypeTo("abc", 0.4f).Ease(Ease.Linear);
        for (var i = 0; i < 24; i++)
        {
            Frame();
            _log.Add(label.Text);
        }
        Assert.Equal(["👍🏽👍🏽", "a👍🏽", "ab", "abc"], _log.Distinct());
    }
}
