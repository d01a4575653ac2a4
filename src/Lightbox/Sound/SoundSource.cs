namespace Lightbox;

/// <summary>
/// Plays its clip, and any number of others over it. It falls silent when it is disabled, so what outlasts a screen
/// needs a source that does too.
/// </summary>
public sealed class SoundSource : Component
{
    private Voice? _voice;

    /// <summary>Heard when it is played the next time.</summary>
    [Set]
    public SoundClip? Clip { get; set; }

    /// <summary>1 is as loud as the clip.</summary>
    [Set]
    public float Volume
    {
        get;
        set => field = NotBelowZero(value);
    } = 1;

    /// <summary>How fast the clip runs, and so how high it sounds; 1 is as it was made.</summary>
    [Set]
    public float Pitch
    {
        get;
        set => field = NotBelowZero(value);
    } = 1;

    /// <summary>Switched off, the clip goes on to its end.</summary>
    [Set]
    public bool Loop { get; set; }

    /// <summary>It goes on without being heard.</summary>
    [Set]
    public bool Mute { get; set; }

    /// <summary>Where it is mixed; without one nothing else sets its volume.</summary>
    public MixerGroup? Group { get; set; }

    public bool IsPlaying => Object.Stage?.Mixer.IsSounding(this) ?? false;

    /// <summary>Seconds of the clip that have been played; 0 when it doesn't play.</summary>
    public float Position
    {
        get => _voice is { IsSounding: true } voice ? voice.Position : 0;
        set
        {
            if (_voice is { IsSounding: true } voice)
                Play(voice.Clip, value);
        }
    }

    /// <summary>From the beginning, also when it plays already.</summary>
    public void Play()
    {
        if (Clip is not null)
            Play(Clip, 0);
    }

    /// <summary>Over whatever this plays, once.</summary>
    public void PlayOneShot(SoundClip clip, float volume = 1) => Start(new Voice(this, clip, volume, isOneShot: true));

    /// <summary>All of it, at once.</summary>
    public void Stop() => Object.Stage?.Mixer.Stop(this);

    protected override void OnDisabled() => Stop();

    private void Play(SoundClip clip, float from)
    {
        _voice?.Stop();
        _voice = Start(new Voice(this, clip) { Position = from });
    }

    private Voice? Start(Voice voice)
    {
        if (IsOn)
        {
            Object.Stage!.Mixer.Start(voice);
            return voice;
        }
        if (this.IsAlive())
            HostLog.Error("A sound can't play on an inactive object", this);
        return null;
    }

    // Written so that what isn't a number becomes 0 too.
    private static float NotBelowZero(float value) => value > 0 ? value : 0;
}
