namespace Lightbox;

/// <summary>
/// All that several clips move. What the present one leaves alone goes back to where it was at first.
/// </summary>
internal sealed class AnimatorPose
{
    private sealed record Part(ClipField Field, StageItem Owner, object? Rest)
    {
        public Dictionary<Clip, ClipTrack> Tracks { get; } = [];

        /// <summary>Where it was when the present state began.</summary>
        public object? Before { get; set; } = Rest;
    }

    private readonly List<Part> _parts = [];

    public AnimatorPose(IEnumerable<Clip> clips, SceneObject root)
    {
        foreach (var clip in clips)
        {
            foreach (var (track, owner) in new ClipTargets(clip, root).All)
                PartFor(track.Field!, owner).Tracks[clip] = track;
        }
    }

    private AnimatorPose(IEnumerable<Part> parts) => _parts = [.. parts];

    /// <summary>The same for a copy of the tree.</summary>
    public AnimatorPose In(Cloner cloner) =>
        new(_parts.Select(part => part with { Owner = cloner.Counterpart(part.Owner) }));

    /// <summary>From where things are now, they fade to the next state.</summary>
    public void Keep()
    {
        foreach (var part in _parts)
            part.Before = part.Field.Read(part.Owner);
    }

    /// <param name="fade">How much of the way to the clip's own pose has been gone.</param>
    public void Show(ClipState? clip, float fade)
    {
        foreach (var part in _parts)
        {
            if (!part.Owner.IsAlive())
                continue;
            var track = clip is null ? null : part.Tracks.GetValueOrDefault(clip.Clip);
            var value = track is null ? part.Rest : track.At(clip!.Moment);
            part.Field.Write(part.Owner, fade < 1 ? part.Field.Fade(part.Before, value, fade) : value);
        }
    }

    /// <summary>Puts what one clip moves back to where it was at first.</summary>
    public void TakeBack(Clip clip)
    {
        foreach (var part in _parts)
        {
            if (part.Tracks.ContainsKey(clip) && part.Owner.IsAlive())
                part.Field.Write(part.Owner, part.Rest);
        }
    }

    private Part PartFor(ClipField field, StageItem owner)
    {
        if (_parts.Find(part => part.Owner == owner && part.Field.Name == field.Name) is { } known)
            return known;
        var part = new Part(field, owner, field.Read(owner));
        _parts.Add(part);
        return part;
    }
}
