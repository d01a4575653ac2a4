/*
 * Plays Motion components on a scene object and reads its place, size and opacity after a number
 * of frames. Sixty frames make a second, so Frame(30) is half of a motion that lasts one second.
 * The fields of a motion are set straight after Add, before frames run or Create makes the tween.
 * Beside the kinds of motion, the tests cover copies made before and during a run, and a motion
 * handed to a sequence.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Tweening;

public class MotionTest : StageTest
{
    private readonly SceneObject _item;

    public MotionTest() => _item = new SceneObject("item");

    [Theory]
    [InlineData(MotionKind.Move, "20 20 0 | 1 1 1 | 0 | 100 100 | 1")]
    [InlineData(MotionKind.Scale, "0 0 0 | 20 20 20 | 0 | 100 100 | 1")]
    [InlineData(MotionKind.Turn, "0 0 0 | 1 1 1 | 20 | 100 100 | 1")]
    [InlineData(MotionKind.Size, "0 0 0 | 1 1 1 | 0 | 20 20 | 1")]
    [InlineData(MotionKind.Fade, "0 0 0 | 1 1 1 | 0 | 100 100 | 0.5")]
    public void Each_kind_changes_its_own(MotionKind kind, string expected)
    {
        var group = _item.Add<Group>();
        var motion = _item.Add<Motion>();
        (motion.Kind, motion.Amount, motion.Seconds) = (kind, kind == MotionKind.Fade ? 0.5f : 20, 0.5f);
        // The turn gets its goal as angles in To, while the other kinds here get by with Amount.
        if (kind == MotionKind.Turn)
            motion.To = new Vector3(0, 0, 20);
        Frame(30);

        string Write(params float[] values) => string.Join(' ', values.Select(value => MathF.Round(value, 3)));
        var (place, scale, size) = (_item.Place.LocalPosition, _item.Place.LocalScale, _item.Box!.SizeDelta);
        // The state holds all five values whatever the kind, so a motion that also touches a
        // foreign one fails the test.
        string[] state =
        [
            Write(place.X, place.Y, place.Z),
            Write(scale.X, scale.Y, scale.Z),
            Write(_item.Place.LocalEuler.Z),
            Write(size.X, size.Y),
            Write(group.Alpha),
        ];
        Assert.Equal(expected, string.Join(" | ", state));
    }

    [Fact]
    public void A_copy_plays_its_own_motion_and_rests_while_it_is_off()
    {
        var motion = _item.Add<Motion>();
        (motion.Kind, motion.Amount, motion.Ease, motion.From) = (MotionKind.Scale, 0, Ease.Linear, true);
        // The original has not run a frame yet. With From and an Amount of 0 the copy has to stand
        // at scale 0 at once and grow to 1.
        var copy = _item.Clone(null);
        var heard = new List<string>();
        copy.Get<Motion>()!.Completed.Raised += () => heard.Add("complete");

        Assert.Equal(0, copy.Place.LocalScale.X);
        Frame(30);
        Assert.Equal(0.5f, copy.Place.LocalScale.X, 0.001f);
        copy.Active = false;
        Frame(30);
        Assert.Equal(0.5f, copy.Place.LocalScale.X, 0.001f);
        copy.Active = true;
        // Half a second is left, which is 30 frames; one more gives room for the end.
        Frame(31);
        Assert.Equal(1, copy.Place.LocalScale.X);
        Assert.Equal(["complete"], heard);
    }

    /// <summary>
    /// After 90 frames a single pass is over, at 1 with From and at 0 without. The endless one has
    /// gone from 1 to 0 and half the way back, to 0.5.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 0.5f, 1)]
    [InlineData(false, 1, 0.5f, 0)]
    [InlineData(false, -1, 0.5f, 0.5f)]
    public void A_copy_goes_on_with_the_motion_of_its_original(bool from, int loops, float half, float later)
    {
        var motion = _item.Add<Motion>();
        (motion.Kind, motion.Amount, motion.Ease, motion.From) = (MotionKind.Scale, 0, Ease.Linear, from);
        (motion.Loops, motion.LoopKind) = (loops, LoopKind.BackAndForth);
        if (from)
            motion.Create();
        Frame(30);
        var copy = _item.Clone(null);
        Assert.Equal(half, copy.Place.LocalScale.X, 0.001f);
        Frame(60);
        Assert.Equal(later, copy.Place.LocalScale.X, 0.001f);
        Assert.Equal(_item.Place.LocalScale, copy.Place.LocalScale);
    }

    [Fact]
    public void A_motion_can_be_changed_when_its_tween_was_made_and_be_taken_into_a_sequence()
    {
        var motion = _item.Add<Motion>();
        (motion.Kind, motion.Amount, motion.AutoPlay) = (MotionKind.Fade, 0, false);
        Assert.Null(motion.Tween);
        // Without a Group there is no opacity to fade, so no tween comes about and one error is
        // noted.
        Assert.Contains("item has nothing for a motion of the kind Fade", Assert.Single(TakeErrors()));

        _item.Add<Group>();
        // Tween is already set when Created is raised, so the handler can still change the ease.
        motion.Created.Raised += () => motion.Tween!.Ease(Ease.Linear);
        motion.Create();
        // The 60 frames are 0.5 s of gap and 0.5 s of the tween, which is then halfway from 1 to
        // 0.
        new Sequence().Gap(0.5f).Append(motion.Tween!);
        Frame(60);
        Assert.Equal(0.5f, _item.Get<Group>()!.Alpha, 0.001f);
    }
}
