using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A place in which one sound at a time is heard.</summary>
internal sealed class AudioItem(SoundSource source)
{
    private float _fadeFrom;
    private float _fadeTo;
    private float _fadeSeconds;
    private float _fadedFor;
    private Action? _faded;

    public SoundSource Source => source;

    /// <summary>The last one, also when it has ended.</summary>
    public ISoundData? SoundData { get; set; }

    /// <summary>Chosen for a sound that is about to begin.</summary>
    public bool IsReserved { get; set; }

    public int FrameStarted { get; set; } = -1;

    /// <summary>Drawn for each play.</summary>
    public float RandomVolume { get; set; }

    public bool IsPlaying => source.IsPlaying;

    public bool IsFading { get; private set; }

    public bool IsFadingOut => IsFading && _fadeTo == 0;

    /// <summary>How far it is faded in.</summary>
    private float Level { get; set; } = 1;

    public bool Holds(string id) => SoundData?.Id == id;

    public bool HasTag(string tag) => SoundData is { } data && data.Tags.Contains(tag);

    /// <summary>Begins a sound; whatever happened to the last one is over.</summary>
    public void Begin(float fadeInTime)
    {
        IsFading = false;
        Level = 1;
        if (fadeInTime <= 0)
            return;
        Level = 0;
        Fade(1, fadeInTime);
    }

    /// <param name="then">Never happens if another fade takes the place of this one.</param>
    public void Fade(float level, float seconds, Action? then = null)
    {
        IsFading = true;
        (_fadeFrom, _fadeTo) = (Level, level);
        (_fadeSeconds, _fadedFor) = (seconds, 0);
        _faded = then;
    }

    public void UpdateFade(float groupVolume)
    {
        if (!IsFading)
            return;
        _fadedFor += Clock.Delta;
        Level = float.Lerp(_fadeFrom, _fadeTo, Math.Clamp(_fadedFor / _fadeSeconds, 0, 1));
        ApplyVolume(groupVolume);
        if (_fadedFor < _fadeSeconds)
            return;
        IsFading = false;
        _faded?.Invoke();
    }

    /// <summary>A sound with a place in space is never heard: nothing here says where the listener is.</summary>
    public void ApplyVolume(float groupVolume) =>
        source.Volume = SoundData is { Is3D: true } ? 0 : RandomVolume * groupVolume * Level;

    public void Stop()
    {
        IsFading = false;
        source.Stop();
    }
}
