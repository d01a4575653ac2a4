using System.Diagnostics.CodeAnalysis;

namespace Lightbox;

/// <summary>Plays its object tree by clips that queue up on tracks, and wears skins.</summary>
public sealed class Puppet : Component, IMoving
{
    private readonly SortedDictionary<int, PuppetTrack> _tracks = [];
    private AnimatorPose? _pose;

    [Set]
    public List<Clip> Clips { get; set; } = [];

    [Set]
    public List<PuppetSkin> Skins { get; set; } = [];

    /// <summary>The skin that it wears, by name; empty for what the template shows.</summary>
    [Set]
    public string Skin
    {
        get;
        set
        {
            field = value;
            if (Object is not null)
                Wear();
        }
    } = "";

    /// <summary>1 is the usual speed, 0 stands still.</summary>
    [Set]
    public float TimeScale
    {
        get;
        set
        {
            field = Math.Max(value, 0);
            GoOn();
        }
    } = 1;

    private AnimatorPose Pose => _pose ??= new(Clips, Object);

    /// <param name="name">The clip's own, without its folder.</param>
    public Clip? FindClip(string name) => Clips.Find(clip => clip.Name[(clip.Name.LastIndexOf('/') + 1)..] == name);

    public PuppetSkin? FindSkin(string name) => Skins.Find(skin => skin.Name == name);

    /// <summary>Plays a clip at once in place of all that its track plays.</summary>
    public PuppetTurn Play(int track, Clip clip, bool loop = false)
    {
        Clear(track);
        return Queue(track, clip, loop);
    }

    /// <summary>Lets a clip follow on its track.</summary>
    /// <param name="delay">
    /// Seconds after the track's first clip began, and then whatever plays makes room. Without it, the clip waits until
    /// the one before has run through.
    /// </param>
    public PuppetTurn Queue(int track, Clip clip, bool loop = false, float delay = 0)
    {
        if (!_tracks.TryGetValue(track, out var queue))
            _tracks.Add(track, queue = new());
        var turn = new PuppetTurn(new(clip, Object) { Wrap = loop ? ClipWrap.Loop : ClipWrap.Once }, delay);
        queue.Add(turn);
        // What it moves has to be remembered before it is moved.
        _ = Pose;
        GoOn();
        return turn;
    }

    /// <summary>Everything stays where it is until the track's next clip begins.</summary>
    public void Clear(int track) => _tracks.GetValueOrDefault(track)?.Clear();

    public void ClearAll()
    {
        foreach (var track in _tracks.Values)
            track.Clear();
    }

    /// <summary>Puts everything where the template has it.</summary>
    public void ShowSetup() => Pose.Show(null, fade: 1);

    /// <summary>Shows no picture in a slot until a skin fills it.</summary>
    /// <returns>False when there is no such slot.</returns>
    public bool Empty(string slot)
    {
        if (!TryFindSlot(slot, out var picture))
            return false;
        picture.Enabled = false;
        return true;
    }

    /// <summary>Goes on at once, whatever the time scale says.</summary>
    public void Advance(float seconds)
    {
        // What hears of an end may clear a track or queue on a new one.
        foreach (var track in _tracks.Values.ToArray())
            track.Advance(seconds, Pose);
    }

    bool IMoving.Move()
    {
        if (TimeScale == 0)
            return false;
        Advance(Clock.Delta * TimeScale);
        return _tracks.Values.Any(static track => track.IsBusy);
    }

    protected override void OnCreated() => Wear();

    protected override void OnEnabled() => GoOn();

    private void Wear()
    {
        foreach (var slot in FindSkin(Skin)?.Slots ?? [])
        {
            if (TryFindSlot(slot.Slot, out var picture))
                (picture.Sprite, picture.Color, picture.Enabled) = (slot.Sprite, slot.Color, true);
        }
    }

    private bool TryFindSlot(string slot, [NotNullWhen(true)] out Picture? picture) =>
        (picture = Object.Find(slot)?.Get<Picture>()) is not null;

    private void GoOn()
    {
        if (Object is not null && IsOn && _tracks.Count > 0)
            Object.Stage!.Movers.Add(this);
    }
}
