/*
 * Queues clips on a puppet and checks which of them poses the arm at a given moment. "lift" turns
 * it from 0 to 100 in one second and "grow" scales it from 1 to 2 in half a second, so turn and
 * size together tell which clip is at work and how far it is. Most timing is stepped with Advance
 * in exact seconds; one test lets the stage's frames drive the puppet.
 */
using Lightbox;

namespace Lexaloo.Tests.Animation;

public class PuppetTest : StageTest
{
    private readonly SceneObject _arm;
    private readonly SceneObject _item;
    private readonly Puppet _puppet;

    public PuppetTest()
    {
        _item = new SceneObject("Item");
        _arm = new SceneObject("Arm", _item);
        _arm.Add<Picture>();
        _puppet = _item.Add<Puppet>();
        _puppet.Clips = [Make("lift", "turn", "100", 1), Make("grow", "scale", "2", 0.5f)];
    }

    private float Turn => _arm.Place.LocalEuler.Z;
    private float Size => _arm.Place.LocalScale.X;

    /// <summary>
    /// "grow" doesn't move the turn, so that falls back to 0 once "grow" takes over. A looped
    /// "lift" gives way at the end of its round.
    /// </summary>
    [Theory]
    // clip of the second turn, repeated first one, delay · seconds · turn, size
    [InlineData(false, 0, 0.5f, 50, 1)]
    [InlineData(false, 0, 1.25f, 0, 1.5f)]
    [InlineData(true, 0, 1.25f, 0, 1.5f)]
    [InlineData(false, 0.5f, 0.75f, 0, 1.5f)]
    [InlineData(false, 2, 1.5f, 100, 1)]
    [InlineData(false, 2, 2.25f, 0, 1.5f)]
    public void A_clip_waits_for_its_turn(bool loop, float delay, float seconds, float turn, float size)
    {
        _puppet.Queue(0, _puppet.FindClip("lift")!, loop);
        // A delay of 0 waits for the end of "lift"; a longer one counts from its start. With 0.5,
        // "grow" cuts in early and is half done at 0.75; with 2, "lift" holds 100 until then.
        _puppet.Queue(0, _puppet.FindClip("grow")!, delay: delay);
        _puppet.Advance(seconds);
        Assert.Equal((turn, size), (MathF.Round(Turn, 2), MathF.Round(Size, 2)));
    }

    [Fact]
    public void Ends_are_told_each_round_and_may_queue_the_next()
    {
        var ends = 0;
        var turn = _puppet.Play(0, _puppet.FindClip("lift")!, loop: true);
        turn.Completed += () => ends++;
        // The counter goes up in the handler before, so this one queues under 1 and then 2 and
        // leaves the loop under 0 alone.
        turn.Completed += () => _puppet.Queue(ends, _puppet.FindClip("grow")!);
        _puppet.Advance(2.5f);
        Assert.Equal(2, ends);
        // The clip queued in the last step starts from its beginning, not from the moment the
        // round ended: a quarter second makes its size 1.5, while "lift" is at 2.75, or 75.
        _puppet.Advance(0.25f);
        Assert.Equal((75, 1.5f), (MathF.Round(Turn, 2), MathF.Round(Size, 2)));
    }

    [Fact]
    public void It_moves_with_the_frames_until_all_is_played()
    {
        _puppet.Play(0, _puppet.FindClip("grow")!);
        _puppet.TimeScale = 0;
        Frame(60);
        Assert.Equal(1, Size);
        // Sixty frames at double speed are two seconds, well past the end of "grow". Its last pose
        // stays until ShowSetup takes it back.
        _puppet.TimeScale = 2;
        Frame(60);
        Assert.Equal(2, Size);
        Assert.False(Stage.IsBusy);
        _puppet.ShowSetup();
        Assert.Equal(1, Size);
    }

    [Fact]
    public void A_skin_fills_an_emptied_slot()
    {
        _puppet.Skins = [new() { Name = "black", Slots = [new() { Slot = "Arm", Color = Color.Black }] }];
        // The answer tells whether there is such a slot; emptying it turns its picture off, and
        // the skin has to turn that on again.
        Assert.True(_puppet.Empty("Arm"));
        Assert.False(_puppet.Empty("Leg"));
        var picture = _arm.Get<Picture>()!;
        Assert.False(picture.Enabled);
        _puppet.Skin = "black";
        Assert.Equal((true, Color.Black), (picture.Enabled, picture.Color));
    }

    /// <summary>
    /// The first key is the value at rest, 1 for a scale and 0 for a turn. The length is written
    /// invariantly, since a culture with decimal commas would make "0,5:2" of "0.5:2".
    /// </summary>
    private static Clip Make(string name, string field, string to, float length)
    {
        var track = new ClipTrack
        {
            Path = "Arm",
            Field = ClipField.Parse(field),
            Keys =
            [
                ClipKey.Parse($"0:{(field == "scale" ? 1 : 0)}"),
                ClipKey.Parse(FormattableString.Invariant($"{length}:{to}")),
            ],
        };
        ((IRecord)track).Complete();
        return new()
        {
            Name = name,
            Length = length,
            Tracks = [track],
        };
    }
}
