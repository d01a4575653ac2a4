/*
 * Tests how a sound card opens its device, pulls from the mixer and rests in silence, with SDL's
 * dummy audio driver in place of hardware. The driver is chosen by an SDL hint before Play opens
 * the device; Play is also what tries again later and wakes a resting card. Warnings are gathered
 * from the log, and the card's clock moves only by hand.
 */
using Lightbox;
using SDL;

namespace Lexaloo.Tests.Sounds;

public sealed class SoundCardTest : StageTest
{
    private readonly List<string> _warnings = [];
    private readonly ManualClock _clock = new();

    public SoundCardTest() => HostLog.Written += Keep;

    /// <summary>
    /// The log event, SDL and its hint are shared by the whole process, so they are put back before
    /// the next test.
    /// </summary>
    public override void Dispose()
    {
        HostLog.Written -= Keep;
        SDL3.SDL_Quit();
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        base.Dispose();
    }

    [Fact]
    public void The_card_pulls_the_sound_as_long_as_it_is_there()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        var source = new SceneObject("Speaker").Add<SoundSource>();
        source.Clip = Tones.Flat(1, 0.02f);
        using (var card = new SoundCard(_clock))
        {
            card.Play(Stage.Mixer);
            source.Play();
            // SDL pulls in real time, so the test polls for up to 30 s instead of counting frames.
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        Frame();
                        return !source.IsPlaying;
                    },
                    TimeSpan.FromSeconds(30)
                )
            );
        }
        // With the card gone, frames move the source again: 2 of them are 0.033 s, past the 0.02 s
        // clip.
        source.Play();
        Frame(2);
        Assert.False(source.IsPlaying);
        Assert.Empty(_warnings);
    }

    [Fact]
    public void Without_a_card_the_log_says_so_once_and_one_that_comes_later_is_found()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "none");
        using var card = new SoundCard(_clock);
        card.Play(Stage.Mixer);
        _clock.Advance(60);
        card.Play(Stage.Mixer);
        Assert.StartsWith("There is no sound: ", Assert.Single(_warnings));

        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        card.Play(Stage.Mixer);
        // The last try failed just now, so a working driver is not noticed yet; 5 s later Play
        // tries again.
        Assert.False(Stage.Mixer.IsHeard);
        _clock.Advance(5);
        card.Play(Stage.Mixer);
        Assert.True(Stage.Mixer.IsHeard);

        card.Reopen();
        Assert.False(Stage.Mixer.IsHeard);
        // Reopen drops the device, and this Play opens it without the wait that follows a failure,
        // as the clock has not moved.
        card.Play(Stage.Mixer);
        Assert.True(Stage.Mixer.IsHeard);
    }

    [Fact]
    public void After_a_while_of_silence_the_card_rests_until_the_next_sound()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        using var card = new SoundCard(_clock);
        card.Play(Stage.Mixer);
        Assert.True(double.IsFinite(card.Rest));
        for (var seconds = 0; seconds < 60; seconds++)
            Frame(60);
        // Rest is finite while the card still runs and infinite once it rests.
        Until(() => double.IsPositiveInfinity(card.Rest));

        var source = new SceneObject("Speaker").Add<SoundSource>();
        source.Clip = Tones.Flat(1, 0.02f);
        source.Play();
        card.Play(Stage.Mixer);
        // No frame passes, so only a card can move it on.
        Until(() => !source.IsPlaying);

        void Until(Func<bool> condition) =>
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        card.Play(Stage.Mixer);
                        return condition();
                    },
                    TimeSpan.FromSeconds(30)
                )
            );
    }

    private void Keep(LogEntry entry)
    {
        if (entry.Kind == LogKind.Warning)
            _warnings.Add(entry.Text);
    }
}
