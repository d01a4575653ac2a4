using System.Runtime.CompilerServices;

namespace Lightbox;

/// <summary>One clip on its way out. The stage's thread starts and ends it; whoever pulls the sound moves it on.</summary>
internal sealed class Voice(SoundSource source, SoundClip clip, float volume = 1, bool isOneShot = false)
{
    private const float FullScale = 1 / 32768f;

    private readonly short[] _samples = clip.Samples;
    private readonly int _length = clip.Length;
    private readonly int _channels = clip.Channels;
    private double _position;
    private float? _gain;
    private bool _isStopping;

    public SoundSource Source => source;
    public SoundClip Clip => clip;
    public bool IsOver { get; private set; }

    /// <summary>On the mixer's clock.</summary>
    public double Begins { get; set; }
    public bool HasBegun { get; private set; }

    /// <summary>In seconds of the clip.</summary>
    public float Position
    {
        get => (float)(_position / Mixer.Rate);
        init
        {
            if (!(value > 0))
                return;
            _position = Math.Min(value, clip.Seconds) * Mixer.Rate;
            // In the middle of a clip the first sample would click.
            _gain = 0;
        }
    }

    public bool IsSounding => !IsOver && !_isStopping;

    public bool Loops => source.Loop && !isOneShot;
    private float Gain
    {
        get
        {
            var gain = _isStopping || source.Mute ? 0 : volume * source.Volume * (source.Group?.Volume ?? 1);
            // One volume that is no number must not silence all that sounds with it.
            return gain > 0 ? gain : 0;
        }
    }

    /// <summary>It falls silent within the next few samples, since a cut clicks.</summary>
    public void Stop() => _isStopping = true;

    /// <summary>Adds what comes next to both channels.</summary>
    /// <param name="rests">It fades, and then waits where it is.</param>
    public void AddTo(Span<float> samples, bool rests)
    {
        if (rests && _gain is null or 0)
            return;
        HasBegun = true;
        var (loops, step) = (Loops, source.Pitch);
        var target = rests ? 0 : Gain * FullScale;
        var gain = _gain ?? target;
        var change = (target - gain) / (samples.Length / 2);
        var position = _position;
        for (var i = 0; i < samples.Length && IsInside(ref position, loops); i += 2)
        {
            var index = (int)position;
            var part = (float)(position - index);
            var left = Sample(index, part, 0, loops);
            var right = _channels == 1 ? left : Sample(index, part, 1, loops);
            gain += change;
            samples[i] += gain * left;
            samples[i + 1] += gain * right;
            position += step;
        }
        IsOver = _isStopping || !IsInside(ref position, loops);
        (_position, _gain) = (position, target);
    }

    /// <summary>Goes on without being heard.</summary>
    public void Skip(double samples)
    {
        var position = _position + samples * source.Pitch;
        IsOver = _isStopping || !IsInside(ref position, Loops);
        _position = position;
    }

    // What loops is back at its beginning as soon as it has reached the end.
    private bool IsInside(ref double position, bool loops)
    {
        if (position < _length)
            return true;
        if (loops)
            position %= _length;
        return loops;
    }

    // A curve through the two samples around the place that runs on smoothly from their neighbours.
    private float Sample(int index, float part, int channel, bool loops)
    {
        float b = At(index, channel, loops);
        if (part == 0)
            return b;
        float a = At(index - 1, channel, loops);
        float c = At(index + 1, channel, loops);
        float d = At(index + 2, channel, loops);
        var slope = c - a;
        var bend = 2 * a - 5 * b + 4 * c - d;
        var twist = 3 * (b - c) + d - a;
        return b + 0.5f * part * (slope + part * (bend + part * twist));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private short At(int index, int channel, bool loops)
    {
        if ((uint)index >= (uint)_length)
        {
            if (!loops)
                return 0;
            index = (index + _length) % _length;
        }
        return _samples[index * _channels + channel];
    }
}
