/*
 * Plays one-second clips that turn an arm from 0 to 100, so that the turn reads as the percentage
 * of a pass. Sixty frames make a second, and the expected numbers follow from the frames stepped.
 * The tests set up a clip's state, call the player, step frames and compare the turn, whether
 * player and stage still work, and the cues that the prompter on the same object has heard.
 */
using Lightbox;

namespace Lexaloo.Tests.Animation;

public class ClipPlayerTest : StageTest
{
    private readonly SceneObject _item;
    private readonly SceneObject _arm;
    private readonly ClipPlayer _player;
    private readonly List<string> _told;

    public ClipPlayerTest()
    {
        _item = new SceneObject("Item");
        _arm = new SceneObject("Arm", _item);
        _told = _item.Add<Prompter>().Told;
        _player = _item.Add<ClipPlayer>();
        // Nothing may move before a test calls Play, or the counted frames would not start at
        // zero.
        _player.AutoPlay = false;
        _player.Clips =
        [
            Make("once", ClipWrap.Once),
            Make("loop", ClipWrap.Loop),
            Make("swing", ClipWrap.BackAndForth),
        ];
    }

    private float Turn => _arm.Place.LocalEuler.Z;

    /// <summary>
    /// The numbers are speed, start time, and the turn after 30 and after 78 frames. At 1.3 seconds
    /// "once" stays at 100, "loop" is at 30 of its second pass, and "swing" has come back from 100
    /// to 70. Backwards from 1, "loop" reaches -0.3, which wraps to 70.
    /// </summary>
    [Theory]
    [InlineData("once", 1, 0, 50, 100)]
    [InlineData("loop", 1, 0, 50, 30)]
    [InlineData("swing", 1, 0, 50, 70)]
    [InlineData("once", -1, 1, 50, 0)]
    [InlineData("loop", -1, 1, 50, 70)]
    public void A_clip_goes_on_as_it_wraps(string name, float speed, float start, float half, float later)
    {
        // Play goes on from the speed and time set here; a backward "once" that began at 0 would
        // have nowhere to go.
        var state = _player[name]!;
        (state.Speed, state.Time) = (speed, start);
        _player.Play(name);
        Frame(30);
        Assert.Equal(half, Turn, 0.1f);
        Frame(48);
        Assert.Equal(later, Turn, 0.1f);
        Assert.Equal(name != "once", _player.IsPlaying);
        Assert.Equal(name != "once", Stage.IsBusy);
    }

    [Fact]
    public void A_clip_that_repeats_itself_rests_after_its_rounds()
    {
        // After 90 frames the second round is half over; frame 121 is just past its end, and the
        // arm rests at the clip's start, not at 100.
        _player["loop"]!.Clip.Rounds = 2;
        _player.Play("loop");
        Frame(90);
        Assert.Equal(50, Turn, 0.1f);
        Frame(31);
        Assert.Equal(0, Turn);
        Assert.False(Stage.IsBusy);
    }

    [Fact]
    public void Poses_can_be_shown_without_playing()
    {
        _player.Play("once");
        Frame(60);
        // Rewind goes back to the beginning, and Sample puts that pose on the arm without a frame.
        _player.Rewind();
        _player.Sample();
        Assert.Equal(0, Turn);
        _player.Stop();
        Frame(2);
        Assert.Equal(0, Turn);
        // The clip poses the object by itself here, at a time given by hand, with the player
        // stopped.
        _player["once"]!.Clip.Apply(_item, 0.25f);
        Assert.Equal(25, Turn, 0.01f);

        _player.Play("once");
        Frame(30);
        Assert.Equal(50, Turn, 0.1f);
    }

    [Fact]
    public void A_copy_made_in_a_jump_lands_too()
    {
        // A looping default with AutoPlay gives the copy a reason to start afresh; it has to
        // finish "once" instead.
        _player.Default = _player.Clips[1];
        _player.AutoPlay = true;
        _player.Play("once");
        Frame(30);
        var copy = _item.Clone(null);
        Frame(40);
        Assert.Equal(100, copy.Find("Arm")!.Place.LocalEuler.Z, 0.1f);
        Assert.False(copy.Get<ClipPlayer>()!.IsPlaying);
        // The cues at 0 and 0.5 were called before the copy was made, so its own prompter hears
        // only the last.
        Assert.Equal(["end"], copy.Get<Prompter>()!.Told);
    }

    [Fact]
    public void Each_cue_is_called_once_a_pass()
    {
        // 100 frames are 1.67 seconds, so "loop" passes 0, 0.5, 1 and 1.5; 70 frames take "once"
        // past its cue at 1.
        foreach (var (name, moments) in new[] { ("once", "start middle end"), ("loop", "start middle start middle") })
        {
            _player.Play(name);
            Frame(name == "once" ? 70 : 100);
            _player.Stop();
            Assert.Equal(moments, string.Join(' ', _told));
            _told.Clear();
        }
    }

    [Fact]
    public void What_a_clip_moves_and_is_not_there_is_told_and_the_rest_goes_on()
    {
        // The track without a target comes first, so the arm moves only if the player goes on past
        // it. Thirty frames may leave just one error.
        _player.Clips[0].Tracks.Insert(0, MakeTrack("Leg"));
        _player.Play("once");
        Frame(30);
        Assert.Equal(50, Turn, 0.1f);
        Assert.Contains("once moves Leg turn, which Item lacks", Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// Complete comes last, when path, field and keys are set.
    /// </summary>
    private static ClipTrack MakeTrack(string path)
    {
        var track = new ClipTrack
        {
            Path = path,
            Field = ClipField.Parse("turn"),
            Keys = [ClipKey.Parse("0:0"), ClipKey.Parse("1:100")],
        };
        ((IRecord)track).Complete();
        return track;
    }

    private static Clip Make(string name, ClipWrap wrap)
    {
        return new()
        {
            Name = name,
            Wrap = wrap,
            Length = 1,
            Tracks = [MakeTrack("Arm")],
            Cues =
            [
                new() { Method = "Tell", Value = "start" },
                new()
                {
                    At = 0.5f,
                    Method = "Tell",
                    Value = "middle",
                },
                .. wrap == ClipWrap.Once
                    ?
                    [
                        new ClipCue
                        {
                            // Only "once" has a cue at its very end; for the other wraps that
                            // moment is also where the next pass begins.
                            At = 1,
                            Method = "Tell",
                            Value = "end",
                        },
                    ]
                    : Array.Empty<ClipCue>(),
            ],
        };
    }

    [Fact]
    public void A_clip_that_has_run_for_days_runs_on_as_before()
    {
        // This is almost seven days in seconds. A float of that size steps by 1/16, so adding a
        // frame's 1/60 to it would change nothing and the arm would stand still.
        _player["loop"]!.Time = 600_000;
        _player.Play("loop");
        Frame(30);
        Assert.Equal(50, Turn, 0.1f);
    }

    private sealed class Prompter : Component
    {
        public List<string> Told { get; } = [];

        /// <summary>
        /// Cues find this method by its name as text, so a new name has to be put into Make as
        /// well.
        /// </summary>
        public void Tell(string moment) => Told.Add(moment);
    }
}
