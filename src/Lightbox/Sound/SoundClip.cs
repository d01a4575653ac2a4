namespace Lightbox;

/// <summary>A sound that has been read and can be played by any number of sources.</summary>
public sealed class SoundClip
{
    /// <param name="samples">At the mixer's rate; with two channels left and right take turns.</param>
    internal SoundClip(string name, short[] samples, int channels)
    {
        Name = name;
        Samples = samples;
        Channels = channels;
    }

    public string Name { get; }

    /// <summary>How long it lasts at its own pitch.</summary>
    public float Seconds => (float)Length / Mixer.Rate;

    internal short[] Samples { get; }
    internal int Channels { get; }

    /// <summary>In samples of one channel.</summary>
    internal int Length => Samples.Length / Channels;
}
