/*
 * Tests how the mixer turns sources and voices into samples, and how sounds move on when no device
 * asks for them. Many tests play on one shared source and pull samples with Render, so the sound
 * advances by what they render; others advance it with Frame or Pass. Tests that make their own
 * Mixer play the device themselves: to imitate steady playing they advance the clock, call Pass,
 * then BeginPull, then Render.
 */
using Lightbox;

namespace Lexaloo.Tests.Sounds;

public class MixerTest : StageTest
{
    /// <summary>
    /// Clips hold 16-bit samples, so levels come back slightly off: 0.4 is stored as 13106, a
    /// little less than 0.4 of full scale.
    /// </summary>
    private const float Tolerance = 0.001f;

    private readonly SoundSource _source;

    public MixerTest() => _source = new SceneObject("Speaker").Add<SoundSource>();

    [Fact]
    public void One_shots_overlap_and_their_sum_is_clipped()
    {
        var clip = Tones.Flat(0.4f, 0.1f);
        _source.PlayOneShot(clip);
        Assert.Equal(0.4f, Heard(0.01f), Tolerance);
        _source.PlayOneShot(clip);
        Assert.Equal(0.8f, Heard(0.01f), Tolerance);
        // The volume scales this shot alone: 0.4 + 0.4 + 0.25 * 0.4 = 0.9. One more full shot
        // makes 1.3, which is cut to exactly 1.
        _source.PlayOneShot(clip, volume: 0.25f);
        Assert.Equal(0.9f, Heard(0.01f), Tolerance);
        _source.PlayOneShot(clip);
        Assert.Equal(1, Heard(0.01f));
        // The last shot began at 0.03 s and ends at 0.13 s; this render runs to 0.14 s, past the
        // end of all four.
        Assert.Equal(0, Heard(0.1f));
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_higher_pitch_plays_faster()
    {
        Play(Tones.Sine(400, 0.3f));
        _source.Pitch = 1.5f;

        var heard = Stage.Mixer.Render(0.15f);

        // 400 Hz at pitch 1.5 sounds as 600 Hz, and 0.15 s of output use up 0.225 s of the clip.
        // The remaining 0.075 s then last only 0.05 s, so 0.06 s more go past the end.
        Assert.All(heard.Index(), at =>
            Assert.Equal(MathF.Sin(MathF.Tau * 600 * at.Index / Mixer.Rate), at.Item, Tolerance)
        );
        Assert.Equal(0.225f, _source.Position, Tolerance);
        Heard(0.06f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_loop_runs_on_without_a_seam_until_it_may_end()
    {
        // 0.1 s of 100 Hz are ten whole waves, so the end of the clip joins its start and a seam
        // could come only from the mixer.
        Play(Tones.Sine(100, 0.1f));
        (_source.Loop, _source.Pitch) = (true, 0.7f);

        var heard = Stage.Mixer.Render(0.5f);
        var steepest = heard.Zip(heard.Skip(1), (a, b) => MathF.Abs(b - a)).Max();
        // At pitch 0.7 the tone has 70 Hz, and a sine climbs by at most 2π * 70 / Rate from one
        // sample to the next. A gap at the seam would show as a larger step.
        Assert.Equal(MathF.Tau * 70 / Mixer.Rate, steepest, 0.0002f);

        _source.Loop = false;
        Assert.True(_source.IsPlaying);
        // One whole pass of the clip takes 0.1 / 0.7 s, so this reaches the end from whatever
        // place the loop was in.
        Heard(0.1f / 0.7f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void No_change_of_the_volume_clicks()
    {
        Play(Tones.Flat(0.8f, 1));
        // The renders are joined in one list so that the step between the last sample before a
        // change and the first after it is measured too.
        var heard = new List<float>(Stage.Mixer.Render(0.01f));
        foreach (
            var change in (Action[])
                [() => _source.Volume = 0.2f, () => _source.Mute = true, () => _source.Mute = false, _source.Stop]
        )
        {
            change();
            heard.AddRange(Stage.Mixer.Render(0.02f));
        }

        // Going from 0.8 to 0.2 at once would be a step of 0.6, so the upper bound demands a fade.
        // The lower bound makes sure that the level moved at all.
        Assert.InRange(heard.Zip(heard.Skip(1), (a, b) => MathF.Abs(b - a)).Max(), 0.0001f, 0.005f);
        Assert.Equal(0, heard[^1]);
    }

    [Fact]
    public void Without_a_listener_sounds_pass_with_the_frames()
    {
        Play(Tones.Flat(1, 0.1f));
        // Nothing is rendered here, so frames of 1/60 s move the source: 3 make 0.05 s. From 0.02
        // s on, 4 more come to about 0.087 s of the 0.1 s clip, and 6 to 0.12 s.
        Frame(3);
        Assert.Equal(0.05f, _source.Position, Tolerance);
        _source.Position = 0.02f;
        Frame(4);
        Assert.True(_source.IsPlaying);
        Frame(2);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void What_nobody_could_hear_while_the_device_rested_is_over()
    {
        var mixer = new Mixer(new ManualClock()) { IsHeard = true };
        var voice = new Voice(_source, Tones.Flat(1, 2));
        mixer.Start(voice);
        // One second passes without a pull. The voice may lag behind it by up to 0.4 s, because
        // the mixer first waits a while for the device.
        for (var i = 0; i < 60; i++)
            mixer.Pass(1 / 60.0);
        Assert.InRange(voice.Position, 0.6f, 1);
        // The device asks again, and nothing moves on the screen for a minute.
        mixer.BeginPull(2);
        // After a pull even a frame of 60 s leaves the voice within the same range. The next frame
        // has no pull before it and carries the voice past its 2 s.
        mixer.Pass(60);
        Assert.InRange(voice.Position, 0.6f, 1);
        mixer.Pass(60);
        Assert.True(voice.IsOver);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void While_nobody_sees_the_window_a_sound_waits_where_it_is(bool isHeard)
    {
        Stage.Mixer.IsHeard = isHeard;
        Play(Tones.Flat(0.5f, 1));
        Heard(0.1f);
        Stage.Notices.Pause(true);
        // Gives the pause 0.05 s to take effect before the place is noted, which must not change
        // from then on.
        Heard(0.05f);
        var place = _source.Position;
        _source.PlayOneShot(Tones.Flat(0.4f, 1));
        // 90 frames are 1.5 s, longer than either clip, so a sound that went on with the frames
        // would be over by now.
        Frame(90);
        Assert.Equal(0, Heard(0.1f));
        Assert.Equal(place, _source.Position);
        Stage.Notices.Pause(false);
        Heard(0.1f);
        // The shot begun during the pause is not kept for later, or the level would be 0.9 here.
        Assert.Equal(0.5f, Heard(0.1f), Tolerance);
        Assert.Equal(place + 0.2f, _source.Position, 0.01f);
    }

    [Fact]
    public void The_first_sound_after_a_rest_waits_for_the_device_with_its_beginning()
    {
        var mixer = new Mixer(new ManualClock()) { IsHeard = true };
        // The 27 frames last 0.45 s in all, longer than a voice may wait in the test of the rested
        // device. The wait therefore has to count from the start of the voice, which has seen only
        // 10 frames, about 0.17 s.
        for (var i = 0; i < 17; i++)
            mixer.Pass(1 / 60.0);
        var voice = new Voice(_source, Tones.Flat(1, 2));
        mixer.Start(voice);
        for (var i = 0; i < 10; i++)
            mixer.Pass(1 / 60.0);
        Assert.Equal(0, voice.Position);
    }

    [Fact]
    public void Sounds_follow_each_other_as_their_frames_did_however_the_device_asks()
    {
        var clock = new ManualClock();
        var mixer = new Mixer(clock) { IsHeard = true };
        var click = Tones.Flat(0.5f, 0.001f);
        var heard = new List<float>();
        for (var i = 0; i < 120; i++)
        {
            clock.Advance(0.01);
            mixer.Pass(0.01);
            // A click starts every 0.1 s, which is 4800 samples at 48000 a second. Two buffers of
            // 0.02 s every four steps match the 0.04 s that pass, so the device asks unevenly but
            // keeps up on the whole.
            if (i % 10 == 0)
                mixer.Start(new Voice(_source, click));
            // In turns two buffers at once and none.
            for (var pulls = i % 4 == 3 ? 2 : 0; pulls > 0; pulls--)
            {
                mixer.BeginPull(960 * Mixer.Channels);
                heard.AddRange(mixer.Render(0.02f));
            }
        }
        var starts = heard.Index().Where(at => at.Item > 0 && (at.Index == 0 || heard[at.Index - 1] == 0));
        var places = starts.Select(at => at.Index).ToArray();
        // Twelve clicks are started, and up to two may still be waiting when the loop ends. The
        // first gap is left out below; later ones may be off by one sample.
        Assert.InRange(places.Length, 10, 12);
        Assert.All(places.Zip(places.Skip(1)).Skip(1), pair => Assert.InRange(pair.Second - pair.First, 4799, 4801));
    }

    [Fact]
    public void After_a_hiccup_of_the_machine_sounds_come_as_soon_as_before()
    {
        var clock = new ManualClock();
        var mixer = new Mixer(clock) { IsHeard = true };
        Pull(20);
        var before = Delay();
        // The clock leaps without a Pass or a pull. The 150 steps after it, 1.5 s, are the time
        // the mixer has to get back to its former delay.
        clock.Advance(0.09);
        Pull(150);
        Assert.InRange(Delay() - before, -0.02, 0.02);

        void Pull(int times)
        {
            for (; times > 0; times--)
                PullOne();
        }

        float[] PullOne()
        {
            clock.Advance(0.01);
            mixer.Pass(0.01);
            mixer.BeginPull(480 * Mixer.Channels);
            return mixer.Render(0.01f);
        }

        // Measures the time from starting a click to its first sample above zero. Measuring itself
        // runs 20 steps, so it moves the clock on by 0.2 s.
        double Delay()
        {
            mixer.Start(new Voice(_source, Tones.Flat(0.5f, 0.001f)));
            var heard = Enumerable.Range(0, 20).SelectMany(_ => PullOne()).ToArray();
            return Array.FindIndex(heard, static sample => sample > 0) / (double)Mixer.Rate;
        }
    }

    [Fact]
    public void A_new_place_in_a_clip_fades_in()
    {
        Play(Tones.Flat(0.8f, 1));
        Heard(0.1f);
        _source.Position = 0.5f;
        var heard = Stage.Mixer.Render(0.05f);
        // The clip is flat, so the new place makes no step by itself; starting it from silence at
        // full level would make one of 0.8.
        Assert.InRange(heard.Zip(heard.Skip(1), (a, b) => MathF.Abs(b - a)).Max(), 0, 0.01f);
        Assert.Equal(0.8f, heard[^1], Tolerance);
    }

    [Fact]
    public void A_source_falls_silent_with_its_object()
    {
        Play(Tones.Flat(1, 1));
        _source.Object.Active = false;
        Assert.False(_source.IsPlaying);

        _source.Play();
        // Playing on an inactive object logs an error, which has to be taken or the test fails.
        // After Destroy, Play must stay silent in the log as well.
        Assert.Contains("inactive object (Speaker, SoundSource)", Assert.Single(TakeErrors()));
        _source.Object.Destroy();
        _source.Play();
        Assert.Equal(0, Heard(0.02f));
    }

    [Fact]
    public void Snapshots_blend_the_volumes_of_their_groups()
    {
        var desk = Read(
            """
            <Mixer>
              <Group name="Music" volume="0.8"/>
              <Group name="Effects"/>
              <Snapshot name="Plain"/>
              <Snapshot name="Talk"><Group name="Music" volume="0.2"/></Snapshot>
            </Mixer>
            """
        );
        Play(Tones.Flat(0.5f, 60));
        _source.Group = desk.Find("Music");
        // The group scales the source: 0.5 * 0.8 = 0.4.
        Assert.Equal(0.4f, Heard(0.02f), Tolerance);

        // A scale of 0 must not hold up the blend. After 31 frames, about half of its second,
        // Music is halfway from 0.8 to 0.2, so 0.5 * 0.5 = 0.25 is heard.
        Clock.Scale = 0;
        Assert.True(desk.BlendTo("Talk", 1));
        Frame(31);
        Assert.Equal(0.25f, Heard(0.02f), 0.01f);
        // Plain names no group, so it leads Music back to the 0.8 of its own. 32 frames are a
        // little more than the 0.5 s of this blend.
        Assert.True(desk.BlendTo("Plain", 0.5f));
        Frame(32);
        Assert.Equal(0.4f, Heard(0.02f), Tolerance);
        Assert.Equal(1, desk.Find("Effects")!.Volume);
        Assert.False(desk.BlendTo("Party", 1));
        Assert.Null(desk.Find("Voices"));
    }

    [Theory]
    [InlineData("<Mixer><Group/></Mixer>", "a Group has no name")]
    [InlineData(
        "<Mixer><Snapshot name='Loud'><Group name='Music'/></Snapshot></Mixer>",
        "sets Music, which is no group"
    )]
    public void A_mistake_in_a_desk_is_named(string desk, string problem) =>
        Assert.Contains(problem, Assert.Throws<InvalidDataException>(() => Read(desk)).Message);

    private static MixerDesk Read(string desk) =>
        MixerDesk.Read(new MemoryStream(System.Text.Encoding.UTF8.GetBytes(desk)));

    private void Play(SoundClip clip)
    {
        _source.Clip = clip;
        _source.Play();
    }

    // The last sample of the next seconds.
    private float Heard(float seconds) => Stage.Mixer.Render(seconds)[^1];

    [Fact]
    public void A_volume_or_place_that_is_no_number_spoils_nothing_else()
    {
        var clip = Tones.Flat(0.4f, 0.1f);
        _source.PlayOneShot(clip, volume: float.NaN);
        Play(clip);
        _source.Position = float.NaN;
        Heard(0.02f);
        // Only the clip at 0.4 is heard: the shot with no valid volume adds nothing, and the
        // source plays on despite its place. A NaN that entered the sum would make the whole
        // sample NaN.
        Assert.Equal(0.4f, Heard(0.01f), Tolerance);
    }
}
