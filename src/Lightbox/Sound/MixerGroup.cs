namespace Lightbox;

/// <summary>Sounds whose volume is set together.</summary>
public sealed class MixerGroup
{
    internal MixerGroup(string name, float volume)
    {
        Name = name;
        Volume = OwnVolume = volume;
    }

    public string Name { get; }

    /// <summary>Follows the snapshots of its desk.</summary>
    public float Volume { get; set; }

    /// <summary>What it has in snapshots that don't name it.</summary>
    internal float OwnVolume { get; }
}
