/*
 * Drives a SoundSystem frame by frame and checks which sounds start, in which slot and how loud.
 * Tests add rows to SoundRows, which is both database and loader, send events through Play or
 * directly, and let time pass with Run. Recordings last one second, which the waiting times rely
 * on. TakeSounds gives what has begun since it was last called, so successive calls show only what
 * is new.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;
using static Lexaloo.App.SoundGroupType;

namespace Lexaloo.Tests.Ui;

public sealed class SoundSystemTest : IDisposable
{
    private readonly TestStage _stage = new(Device.Phone375);
    private readonly SoundRows _sounds = new();
    private readonly SoundSystem _system;

    public SoundSystemTest()
    {
        _system = new SoundSystem(_sounds, _sounds, new Random(1));
        _system.Start();
        Run(0.1f);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_sound_begins_once_a_frame_and_its_oldest_copy_makes_room()
    {
        Add("tap", Fx);
        // Two requests within one frame start the sound once.
        Play("tap", "tap");
        Assert.Equal(["tap"], _stage.TakeSounds());
        Run(0.1f);
        Play("tap");
        Run(0.1f);
        Play("tap");
        var group = _system.GetSoundGroup(Fx);
        // The third tap took slot 0 from the first one, the oldest. Slot 0 has therefore played
        // for about 0.1 seconds and slot 1 for about 0.2.
        Assert.Equal([0, 1], group.GetPlayingSoundSlots());
        Assert.True(group.GetAudioSource(0)!.Position < group.GetAudioSource(1)!.Position);
    }

    [Fact]
    public void Only_what_matters_more_takes_the_place_of_another()
    {
        // Ten starts 0.05 seconds apart take half a second, so all ten still play when wind and
        // bell arrive.
        for (var i = 0; i < 10; i++)
        {
            Add($"steps{i}", Fx, sound => sound.Priority = 1);
            Play($"steps{i}");
            Run(0.05f);
        }
        Add("wind", Fx, sound => sound.Priority = 1);
        Add("bell", Fx, sound => sound.Priority = 2);
        Play("wind", "bell");
        // Wind has the same priority as the steps and gets no place. Bell has a higher one and
        // replaces steps9, the latest to begin, while steps8 plays on.
        Assert.Equal("bell", _stage.TakeSounds()[^1]);
        Assert.False(_system.IsSoundEventPlaying("steps9"));
        Assert.True(_system.IsSoundEventPlaying("steps8"));
    }

    [Fact]
    public void Music_is_quiet_while_a_fanfare_is_heard()
    {
        Add("song", Music, sound => sound.Loop = true);
        Add("victory", Fanfare, sound =>
        {
            sound.MusicDuckingVolume = "0.3";
            sound.TimeToDuckingVolume = 0.1f;
            sound.RestoreTime = 0.2f;
            sound.RestoreOffset = 0.5f;
        });
        Play("song");
        Run(0.6f);
        var song = _system.GetSoundGroup(Music).GetAudioSource(0)!;
        Assert.Equal(1, song.Volume, 0.001f);
        Play("victory");
        // Counted from the start of the fanfare, the song is down to 0.3 after 0.1 seconds. It
        // rises again from 0.5 to 0.7, so the checks at 0.2 and 0.4 find 0.3 and the one at 0.75
        // finds full volume.
        Run(0.2f);
        Assert.Equal(0.3f, song.Volume, 0.001f);
        Run(0.2f);
        Assert.Equal(0.3f, song.Volume, 0.001f);
        Run(0.35f);
        Assert.Equal(1, song.Volume, 0.001f);
    }

    [Fact]
    public void One_piece_of_music_fades_into_the_next_and_what_waits_for_it_is_dropped()
    {
        Add("morning", Music, sound => sound.Loop = true);
        Add("evening", Music, sound => sound.Loop = true);
        Add("tap", Fx);
        Play("morning");
        Run(0.6f);
        // Tap waits for the end of morning, but morning is replaced instead of ending by itself,
        // so tap must not be heard.
        _system.OnAdvancedAudioEvent(
            new()
            {
                EventType = AdvancedAudioEventType.QueueSound,
                SoundId = "tap",
                QueueAfterSoundId = "morning",
            }
        );
        Play("evening");
        Run(0.25f);
        var group = _system.GetSoundGroup(Music);
        // Both fades take half a second, so after 0.25 seconds each piece is at about half its
        // volume. After 0.65 only the new one, in slot 1, is left.
        Assert.Equal(0.5f, group.GetAudioSource(0)!.Volume, 0.05f);
        Assert.Equal(0.5f, group.GetAudioSource(1)!.Volume, 0.05f);
        Run(0.4f);
        Assert.Equal([1], group.GetPlayingSoundSlots());
        Assert.Equal(["morning", "evening"], _stage.TakeSounds());
    }

    [Fact]
    public void Music_begins_anew_for_whoever_comes_back_while_it_fades()
    {
        Add("tower", Music, sound => sound.Loop = true);
        Play("tower");
        Run(0.6f);
        _system.OnAudioEvent("tower", stopAudio: true, fadeTime: 0.5f);
        Run(0.25f);
        // Comes halfway through the fade. The second that follows outlasts what was left of it, so
        // the old fade must not stop the music that began anew.
        Play("tower");
        Run(1);
        Assert.True(_system.IsSoundEventPlaying("tower"));
    }

    [Fact]
    public void Queued_sounds_follow_each_other()
    {
        foreach (var id in (string[])["one", "two", "three"])
            Add(id, Fx);
        Play("one");
        // Both wait for the same sound, yet they play in the order of queueing and not together:
        // two begins after about one second, three after about two.
        foreach (var id in (string[])["two", "three"])
        {
            _system.OnAdvancedAudioEvent(
                new()
                {
                    EventType = AdvancedAudioEventType.QueueSound,
                    SoundId = id,
                    QueueAfterSoundId = "one",
                }
            );
        }
        Run(0.9f);
        Assert.Equal(["one"], _stage.TakeSounds());
        Run(0.3f);
        Assert.Equal(["two"], _stage.TakeSounds());
        Run(1);
        Assert.Equal(["three"], _stage.TakeSounds());
    }

    [Fact]
    public void What_repeats_ends_with_its_component_and_not_when_it_is_due_again()
    {
        Add("rain", Fx, sound => sound.Loop = true);
        var page = new SceneObject("Page");
        // The long delay keeps the next repetition out of the time that the test covers, so only
        // the end of the page can silence the rain.
        _system.OnAdvancedAudioEvent(
            new()
            {
                EventType = AdvancedAudioEventType.StartTriggerSoundLoop,
                SoundLoopSettings = new()
                {
                    SourceComponent = page.Place,
                    SoundIds = ["rain"],
                    IsLooping = true,
                    LoopingDelay = 10_000,
                    FadeOut = true,
                    FadeOutTime = 0.1f,
                },
            }
        );
        Run(0.5f);
        Assert.True(_system.IsSoundEventPlaying("rain"));
        page.Destroy();
        // Leaves more than enough time for the fade of 0.1 seconds.
        Run(0.5f);
        Assert.False(_system.IsSoundEventPlaying("rain"));
    }

    [Fact]
    public void A_sound_that_takes_the_place_of_a_fading_one_stays()
    {
        Add("old", Vo);
        Add("new", Vo, sound => sound.OverrideExisting = true);
        Play("old");
        _system.OnAudioEvent("old", stopAudio: true, fadeTime: 0.5f);
        Run(0.1f);
        Play("new");
        // The old sound's fade would have ended by now. It must neither stop the new sound, which
        // took over slot 0, nor lower its volume.
        Run(0.6f);
        Assert.True(_system.IsSoundEventPlaying("new"));
        Assert.Equal(1, _system.GetSoundGroup(Vo).GetAudioSource(0)!.Volume);
    }

    [Fact]
    public void Nothing_begins_while_sound_is_off()
    {
        Add("tap", Fx);
        _system.SetMuteSounds(true);
        // What is asked for while muted isn't made up for later, and neither an unknown nor an
        // empty id may throw.
        Play("tap", "unknown", "");
        _system.SetMuteSounds(false);
        Assert.Empty(_stage.TakeSounds());
        // The delay of 0.2 seconds lies between the two checks, at 0.1 and 0.3.
        _system.OnAudioEvent("tap", delay: 0.2f);
        Run(0.1f);
        Assert.Empty(_stage.TakeSounds());
        Run(0.2f);
        Assert.Equal(["tap"], _stage.TakeSounds());
    }

    [Fact]
    public void A_missing_recording_is_logged_and_leaves_its_place_free()
    {
        Add("tap", Vo);
        // SoundRows returns no clip for this one file name.
        Add("lost", Vo, sound => sound.SoundFiles = ["nowhere"]);
        using (var log = new RecordedLog())
        {
            Play("lost");
            Assert.Contains(log.Messages, message =>
                message is { Level: LogLevel.Error, Message: "Audio Clip : nowhere is invalid!" }
            );
        }
        // Same group as the lost sound, so this shows that the failed start holds no slot.
        Play("tap");
        Assert.Equal(["tap"], _stage.TakeSounds());
    }

    [Fact]
    public void What_is_stopped_while_it_still_loads_stays_silent()
    {
        Add("rain", Fx);
        Add("hail", Fx);
        Add("wind", Fx, sound => sound.Loop = true);
        Add("song", Music);
        // With a list, WhenLoaded collects the starts instead of running them, so all the stops
        // below come before any recording is there.
        _sounds.Loading = [];
        Play("rain", "hail", "wind", "song");
        _system.OnAudioEvent("rain", stopAudio: true);
        // Stops only what loops: wind is dropped, hail stays.
        _system.StopLoopingSounds(Fx, ["hail", "wind"]);
        _system.StopAllGroupSounds(Music);
        // Asked for after the group was stopped, so this request survives while the earlier one is
        // dropped.
        Play("song");
        _sounds.Loading.ForEach(static begin => begin());
        Run(0.1f);
        Assert.Equal(["hail", "song"], _stage.TakeSounds());
    }

    private void Add(string id, SoundGroupType group, Action<ProtoSound>? setUp = null) =>
        _sounds.Add(id, group, setUp);

    private void Play(params string[] ids)
    {
        foreach (var id in ids)
            _system.OnAudioEvent(id);
    }

    private void Run(float seconds)
    {
        // Sixty frames make a second, so 0.25 gives 15. Rounding keeps a product just below a
        // whole number from losing a frame.
        for (var frames = (int)MathF.Round(seconds * 60); frames > 0; frames--)
        {
            _stage.Frame();
            _system.Update();
        }
    }
}
