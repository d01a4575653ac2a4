namespace Lightbox;

/// <summary>A movement of several objects, told from the one that plays it.</summary>
public sealed class Clip : StageItem, IRecord
{
    public override string Name { get; set; } = "";

    /// <summary>Without it, the clip ends with its last key.</summary>
    [Set]
    public float Length { get; set; }

    [Set]
    public ClipWrap Wrap { get; set; }

    /// <summary>After so many times one that repeats itself comes to rest; never without.</summary>
    [Set]
    public int Rounds { get; set; }

    [Set]
    public List<ClipTrack> Tracks { get; set; } = [];

    [Set]
    public List<ClipCue> Cues { get; set; } = [];

    /// <summary>Puts everything where it is at that moment.</summary>
    public void Apply(SceneObject root, float seconds) => new ClipTargets(this, root).Show(seconds);

    public override void Destroy() => IsDestroyed = true;

    string? IRecord.Complete()
    {
        if (Length == 0)
            Length = Tracks.Select(static track => track.Length).DefaultIfEmpty().Max();
        return Length > 0 ? null : "a clip needs a length, or tracks with keys";
    }
}
