namespace Lightbox;

/// <summary>Adds up all that sounds on a stage. Whoever plays it pulls it from here, on any thread.</summary>
internal sealed class Mixer
{
    /// <summary>Samples a second in each channel.</summary>
    public const int Rate = 48_000;

    /// <summary>Left and right, which take turns.</summary>
    public const int Channels = 2;

    // Volumes glide for so many samples to where they are set.
    private const int Stretch = 256 * Channels;

    private readonly Lock _lock = new();
    private readonly List<Voice> _voices = [];

    /// <summary>A device pulls the sound; without one it passes with the frames.</summary>
    public bool IsHeard { get; set; }

    /// <summary>Raised on the stage's thread.</summary>
    public event Action<SoundClip>? Started;

    public void Start(Voice voice)
    {
        lock (_lock)
            _voices.Add(voice);
        Started?.Invoke(voice.Clip);
    }

    public void Stop(SoundSource source)
    {
        lock (_lock)
        {
            foreach (var voice in _voices)
            {
                if (voice.Source == source)
                    voice.Stop();
            }
        }
    }

    public bool IsSounding(SoundSource source)
    {
        lock (_lock)
        {
            foreach (var voice in _voices)
            {
                if (voice.Source == source && voice.IsSounding)
                    return true;
            }
        }
        return false;
    }

    public void Render(Span<float> samples)
    {
        samples.Clear();
        lock (_lock)
        {
            for (var rest = samples; rest.Length > 0 && _voices.Count > 0; )
            {
                var part = rest[..Math.Min(rest.Length, Stretch)];
                foreach (var voice in _voices)
                    voice.AddTo(part);
                _voices.RemoveAll(static voice => voice.IsOver);
                rest = rest[part.Length..];
            }
        }
        foreach (ref var sample in samples)
            sample = Math.Clamp(sample, -1, 1);
    }

    /// <summary>Lets the time pass that nobody listened.</summary>
    public void Pass(double seconds)
    {
        if (IsHeard)
            return;
        lock (_lock)
        {
            foreach (var voice in _voices)
                voice.Skip(seconds * Rate);
            _voices.RemoveAll(static voice => voice.IsOver);
        }
    }
}
