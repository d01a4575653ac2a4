namespace Lightbox;

/// <summary>One clip of a player, and where it stands.</summary>
public sealed class ClipState
{
    // What comes at the very end has to come before the clip is over.
    private const float Blink = 0.0001f;

    private readonly SceneObject _root;
    private ClipTargets? _targets;
    private double _time;
    private double _before;

    internal ClipState(Clip clip, SceneObject root) => (Clip, _root, Wrap) = (clip, root, clip.Wrap);

    public Clip Clip { get; }
    public string Name => Clip.Name;
    public float Length => Clip.Length;
    public ClipWrap Wrap { get; internal init; }

    /// <summary>Seconds since the clip's beginning; those of a clip that repeats itself add up.</summary>
    public float Time
    {
        get => (float)_time;
        set => _time = value;
    }

    /// <summary>1 is the usual speed; less than 0 runs backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Has nowhere to go on to.</summary>
    internal bool IsOver => HasRunThrough && (Wrap == ClipWrap.Once || _time >= End);

    /// <summary>Came to its end at least once.</summary>
    internal bool HasRunThrough => Speed < 0 ? _time <= 0 : _time >= Length;

    /// <summary>The moment of the clip that it shows now.</summary>
    internal float Moment
    {
        get
        {
            if (Wrap == ClipWrap.Once)
                return Math.Clamp(Time, 0, Length);
            var pass = Math.Floor(_time / Length);
            var moment = (float)(_time - pass * Length);
            return Wrap == ClipWrap.BackAndForth && pass % 2 != 0 ? Length - moment : moment;
        }
    }

    private double End => Clip.Rounds > 0 ? (double)Clip.Rounds * Length : double.PositiveInfinity;

    /// <summary>At the end from which its speed leads away.</summary>
    internal void Begin() => Time = Speed < 0 ? Length : 0;

    /// <summary>The same moment of the clip on another object.</summary>
    internal ClipState For(SceneObject root) =>
        new(Clip, root)
        {
            _time = _time,
            _before = _before,
            Speed = Speed,
            Wrap = Wrap,
        };

    internal void Show() => (_targets ??= new(Clip, _root)).Show(Moment);

    internal void Advance(float seconds)
    {
        _before = _time;
        _time += seconds * Speed;
        if (Wrap == ClipWrap.Once)
            _time = Math.Clamp(_time, 0, Length);
        else
            _time = Math.Min(_time, End);
    }

    /// <summary>Calls what lay on the way of the last advance.</summary>
    internal void RunCues()
    {
        foreach (var cue in Clip.Cues)
        {
            if (Passes(_before, _time, cue.At))
                cue.CallOn(_root).Run(null, null);
        }
    }

    // The moments from one time up to the other, which is no part of them.
    private bool Passes(double from, double to, float cue)
    {
        var (low, high) = from < to ? (from, to) : (to, from);
        if (Wrap == ClipWrap.Once)
            return Math.Min(cue, Length - Blink) is var at && at >= low && at < high;
        var cycle = Wrap == ClipWrap.BackAndForth ? 2 * Length : Length;
        return IsNext(cue) || Wrap == ClipWrap.BackAndForth && IsNext(cycle - cue);

        bool IsNext(float first) => first + Math.Ceiling((low - first) / cycle) * cycle < high;
    }
}
