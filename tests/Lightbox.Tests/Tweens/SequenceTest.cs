/*
 * Builds sequences of tweens and calls over a few named numbers, then compares the numbers and a
 * log after a count of frames. To makes a linear tween that reads and writes one entry of _values,
 * and Values writes the entries out as one string. With sixty frames to the second, the expected
 * values can be worked out by hand. The tests cover the time line, completing, playing backwards,
 * loops, and calls that kill or rewind their own sequence while it runs.
 */
using Lightbox;

namespace Lexaloo.Tests.Tweening;

public class SequenceTest : StageTest
{
    private readonly List<string> _log = [];
    /// <summary>
    /// A name that is missing here, such as d, is read as 0 and shows up in Values once a tween has
    /// written it.
    /// </summary>
    private readonly Dictionary<string, float> _values = new()
    {
        ["a"] = 0,
        ["b"] = 0,
        ["c"] = 0,
    };

    [Fact]
    public void What_a_sequence_holds_happens_at_its_times()
    {
        // a runs from 0 to 0.5 s and b beside it to 0.25 s. The gap puts the call at 0.75 s, and c
        // waits until 1 s and ends at 1.25 s. d runs from 0.1 to 0.2 s and does not move the end.
        var sequence = new Sequence()
            .Append(To("a", 10, 0.5f))
            .Join(To("b", 10, 0.25f))
            .Gap(0.25f)
            .Call(() => _log.Add($"call a={_values["a"]}"))
            .Append(To("c", 10, 0.25f).Delay(0.25f))
            .Insert(0.1f, To("d", 1, 0.1f))
            .WhenComplete(() => _log.Add("end"));

        Assert.Equal(1.25f, sequence.Duration());
        Frame(15);
        Assert.Equal("a=5 b=10 c=0 d=1", Values());
        Frame(30);
        Assert.Equal("a=10 b=10 c=0 d=1", Values());
        Assert.Equal(["call a=10"], _log);
        Frame(15);
        Assert.Equal("a=10 b=10 c=0 d=1", Values());
        Frame(15);
        Assert.Equal("a=10 b=10 c=10 d=1", Values());
        Assert.Equal(["call a=10", "end"], _log);
    }

    [Fact]
    public void Completing_runs_completion_callbacks_but_no_calls()
    {
        var sequence = new Sequence()
            .Append(To("a", 10, 1).WhenComplete(() => _log.Add("a")))
            .Call(() => _log.Add("call"))
            .Append(
                new Sequence()
                    .Append(To("b", 10, 1))
                    .Call(() => _log.Add("inner call"))
                    .WhenComplete(() => _log.Add("b"))
            )
            .WhenComplete(() => _log.Add("end"));

        // The inner sequence reports its end too, before the outer one, though its call is passed
        // over like that of the outer one.
        sequence.Complete();
        Assert.Equal("a=10 b=10 c=0", Values());
        Assert.Equal(["a", "b", "end"], _log);
        Assert.False(sequence.IsActive);
    }

    [Fact]
    public void A_sequence_played_backwards_puts_everything_back()
    {
        var sequence = new Sequence()
            .Append(To("a", 10, 0.5f))
            .Append(To("b", 10, 0.5f))
            .Append(To("a", 0, 0.5f))
            .Insert(0.2f, To("c", 5, 0))
            .Keep();
        Frame(90);
        Assert.Equal("a=0 b=10 c=5", Values());

        // At double speed 15 frames take back 0.5 s, from 1.5 to 1 s, where a is at 10. The next
        // 30 take back the rest, including c, which was set in no time at 0.2 s.
        sequence.TimeScale = 2;
        sequence.PlayBackwards();
        Frame(15);
        Assert.Equal("a=10 b=10 c=5", Values());
        Frame(30);
        Assert.Equal("a=0 b=0 c=0", Values());
    }

    [Fact]
    public void Each_pass_starts_from_the_same_values_and_calls_again()
    {
        new Sequence()
            .Call(() => _log.Add($"start a={_values["a"]}"))
            .Append(To("a", 10, 0.2f))
            .Append(To("a", 20, 0.2f))
            .Call(() => _log.Add($"end a={_values["a"]}"))
            .Loops(2);

        // A pass lasts 0.4 s, or 24 frames. Frame 30 is 0.1 s into the second pass, where a has
        // begun at 0 again and stands at 5.
        Frame(30);
        Assert.Equal("a=5 b=0 c=0", Values());
        Frame(18);
        Assert.Equal("a=20 b=0 c=0", Values());
        Assert.Equal(["start a=0", "end a=20", "start a=0", "end a=20"], _log);
    }

    [Fact]
    public void What_waits_in_a_further_pass_leaves_the_value_to_others()
    {
        new Sequence().Append(To("a", 10, 0.5f)).Insert(0, To("a", 20, 0.5f).Delay(0.5f)).Loops(2);

        // The second pass is now 0.25 s old. The tween to 20 still waits in it and must not write,
        // or a would not be 5.
        Frame(75);
        Assert.Equal("a=5 b=0 c=0", Values());
    }

    [Fact]
    public void An_ease_holds_for_the_whole_and_back_and_forth_turns_round()
    {
        // The ease bends the time of the whole: halfway it gives 1 - 0.5² = 0.75. At 1.5 s the
        // mirrored pass gives 7.5 again; easing the way back afresh would give 2.5.
        new Sequence().Append(To("a", 10, 1)).Ease(Ease.OutQuad).Loops(2, LoopKind.BackAndForth);

        Frame(30);
        Assert.Equal("a=7.5 b=0 c=0", Values());
        Frame(60);
        Assert.Equal("a=7.5 b=0 c=0", Values());
        Frame(30);
        Assert.Equal("a=0 b=0 c=0", Values());
    }

    [Fact]
    public void A_call_may_end_its_sequence()
    {
        Sequence sequence = null!;
        // The call and the tween of a share the time 0.1 s. The call was put in first, so its Kill
        // keeps a from jumping to 10.
        sequence = new Sequence()
            .CallAt(0.1f, () => sequence.Kill())
            .Insert(0.1f, To("a", 10, 0))
            .Append(To("b", 10, 0.1f));

        Frame(30);
        Assert.Equal("a=0 b=0 c=0", Values());
        // What is made after the kill must still keep its time: this call falls on its 30th frame.
        Tweens.Call(0.5f, () => _log.Add("later"));
        Frame(29);
        Assert.Empty(_log);
        Frame(1);
        Assert.Equal(["later"], _log);
    }

    private ValueTween To(string name, float value, float seconds) =>
        Tweens
            .Value(() => _values.GetValueOrDefault(name), set => _values[name] = set, value, seconds)
            .Ease(Ease.Linear);

    private string Values() => string.Join(' ', _values.Select(entry => $"{entry.Key}={MathF.Round(entry.Value, 3)}"));

    [Fact]
    public void A_call_that_ends_a_sequence_leaves_everything_where_it_is()
    {
        var sequence = new Sequence();
        // A pass takes 6 frames. Without the Kill, 20 frames would be two into the fourth pass,
        // with a at 3.333.
        sequence.Append(To("a", 10, 0.1f)).Call(() => sequence.Kill()).Loops(-1);
        Frame(20);
        Assert.Equal("a=10 b=0 c=0", Values());
    }

    [Fact]
    public void A_call_that_rewinds_a_sequence_leaves_it_at_its_start()
    {
        var sequence = new Sequence();
        // The call stands at time 0, so the rewind comes before a has moved.
        sequence.Call(() => sequence.Rewind()).Append(To("a", 10, 0.1f)).Loops(-1);
        Frame(20);
        Assert.Equal("a=0 b=0 c=0", Values());
    }
}
