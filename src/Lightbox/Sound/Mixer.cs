namespace Lightbox;

/// <summary>Adds up all that sounds on a stage. Whoever plays it pulls it from here, on any thread.</summary>
internal sealed class Mixer(IClockSource clock)
{
    /// <summary>Samples a second in each channel.</summary>
    public const int Rate = 48_000;

    /// <summary>Left and right, which take turns.</summary>
    public const int Channels = 2;

    // Volumes glide for so many samples to where they are set.
    private const int Stretch = 256 * Channels;

    // Seconds after which a device that asks for nothing has gone to sleep.
    private const double Patience = 0.3;

    // Seconds that a device may fall behind before its sounds are placed anew.
    private const double Slack = 0.1;

    // A device that is further behind than this, in seconds, in each of so many pulls doesn't catch up by itself.
    private const double LastingLag = 0.01;
    private const int PullsToJudge = 50;

    private readonly Lock _lock = new();
    private readonly List<Voice> _voices = [];

    // When the present frame began: so do its sounds.
    private double _frame;

    // In which frame something sounded last.
    private double _lastSound = clock.Seconds;

    // The moment that is rendered next. It lies so far back that whatever began then is known.
    private double? _next;
    private double _leastLag = double.PositiveInfinity;
    private int _pulls;
    private double _unheard;
    private bool _wasPulled;

    /// <summary>A device pulls the sound, now or as soon as there is some; without one it passes with the frames.</summary>
    public bool IsHeard
    {
        get;
        set
        {
            lock (_lock)
                // What began just before waits for a device that has just come.
                _wasPulled = field = value;
        }
    }

    /// <summary>All that sounds waits where it is. What begins meanwhile is for nobody, unless it goes on until it is stopped.</summary>
    public bool IsResting
    {
        get;
        set
        {
            lock (_lock)
                field = value;
        }
    }

    /// <summary>For how many seconds nothing has sounded.</summary>
    public double Silence => _frame - _lastSound;

    /// <summary>Raised on the stage's thread.</summary>
    public event Action<SoundClip>? Started;

    public void Start(Voice voice)
    {
        voice.Begins = _frame;
        lock (_lock)
        {
            if (IsResting && !voice.Loops)
                return;
            if (_voices.Count == 0)
                _unheard = 0;
            _voices.Add(voice);
        }
        _lastSound = _frame;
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

    /// <summary>A device asks for so many samples, and renders them now.</summary>
    public void BeginPull(int samples)
    {
        var latest = clock.Seconds - SecondsOf(samples);
        lock (_lock)
        {
            _wasPulled = true;
            if (_next is not { } next || next > latest || next < latest - Slack)
                _next = latest;
            CatchUp(latest);
        }
    }

    public void Render(Span<float> samples)
    {
        samples.Clear();
        lock (_lock)
        {
            for (var rest = samples; rest.Length > 0; )
            {
                var part = rest[..Math.Min(rest.Length, Stretch)];
                foreach (var voice in _voices)
                {
                    if (WaitOf(voice) is var wait && wait < part.Length)
                        voice.AddTo(part[wait..], IsResting);
                }
                _voices.RemoveAll(static voice => voice.IsOver);
                _next += SecondsOf(part.Length);
                rest = rest[part.Length..];
            }
        }
        foreach (ref var sample in samples)
            sample = Math.Clamp(sample, -1, 1);
    }

    /// <summary>A frame begins, so many seconds after the last. What nobody listened to is over.</summary>
    public void Pass(double seconds)
    {
        lock (_lock)
        {
            _frame = clock.Seconds;
            if (IsResting)
            {
                // Nor is it over because of the time until the next frame.
                _wasPulled = true;
                return;
            }
            if (_voices.Count > 0)
                _lastSound = _frame;
            _unheard = IsHeard && _wasPulled ? 0 : _unheard + seconds;
            _wasPulled = false;
            if (IsHeard && _unheard < Patience)
                return;
            foreach (var voice in _voices)
                voice.Skip(_unheard * Rate);
            _voices.RemoveAll(static voice => voice.IsOver);
            _unheard = 0;
        }
    }

    // After a hiccup the device asks as evenly as before, but all that begins would sound late.
    private void CatchUp(double latest)
    {
        _leastLag = Math.Min(_leastLag, latest - _next!.Value);
        if (++_pulls < PullsToJudge)
            return;
        if (_leastLag > LastingLag)
            _next += _leastLag;
        (_leastLag, _pulls) = (double.PositiveInfinity, 0);
    }

    // Sounds that follow each other do so as their frames did, whenever the device asks.
    private int WaitOf(Voice voice) =>
        voice.HasBegun || _next is not { } next ? 0 : Math.Max((int)((voice.Begins - next) * Rate) * Channels, 0);

    private static double SecondsOf(int samples) => (double)samples / Channels / Rate;
}
