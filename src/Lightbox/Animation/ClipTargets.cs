namespace Lightbox;

/// <summary>What a clip moves on one object and below.</summary>
internal sealed class ClipTargets
{
    public List<(ClipTrack Track, StageItem Owner)> All { get; } = [];

    public ClipTargets(Clip clip, SceneObject root)
    {
        // What is wrong in itself was told when it was loaded.
        foreach (var track in clip.Tracks.Where(static track => track.IsSound))
        {
            if (track.Find(root) is { } item && track.Field?.OwnerOn(item) is { } owner)
                All.Add((track, owner));
            else
                HostLog.Error($"{clip.Name} moves {track.Path} {track.Field?.Name}, which {root.Path} lacks", root);
        }
    }

    public void Show(float seconds)
    {
        foreach (var (track, owner) in All)
        {
            if (owner.IsAlive())
                track.Field!.Write(owner, track.At(seconds));
        }
    }
}
