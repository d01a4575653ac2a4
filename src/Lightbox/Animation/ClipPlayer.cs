namespace Lightbox;

/// <summary>Plays clips on its object, one at a time.</summary>
public sealed class ClipPlayer : Component, IMoving
{
    private readonly Dictionary<string, ClipState> _states = [];
    private ClipState? _shown;
    private bool _goesOn;

    [Set]
    public Clip? Default { get; set; }

    /// <summary>Further ones that it knows by name.</summary>
    [Set]
    public List<Clip> Clips { get; set; } = [];

    /// <summary>Plays the default clip when its object comes on.</summary>
    [Set]
    public bool AutoPlay { get; set; } = true;

    public bool IsPlaying { get; private set; }

    /// <summary>None when it knows no clip of that name.</summary>
    public ClipState? this[string name]
    {
        get
        {
            if (_states.TryGetValue(name, out var known))
                return known;
            var clip = Default?.Name == name ? Default : Clips.Find(clip => clip.Name == name);
            return clip is null ? null : _states[name] = new ClipState(clip, Object);
        }
    }

    /// <summary>Goes on from where the clip stands; one that is over begins anew.</summary>
    /// <param name="clip">By name; without it, the default one.</param>
    public void Play(string? clip = null)
    {
        if ((clip ?? Default?.Name) is not { } name || this[name] is not { } state)
        {
            HostLog.Error($"{Object.Path} has no clip {clip}", this);
            return;
        }
        if (state.IsOver)
            state.Begin();
        _shown = state;
        IsPlaying = true;
        GoOn();
    }

    /// <summary>Leaves everything where it is; the clip will begin anew.</summary>
    public void Stop()
    {
        IsPlaying = false;
        Rewind();
    }

    /// <summary>Goes back to the clip's first moment, which shows with the next one.</summary>
    public void Rewind() => _shown?.Time = 0;

    /// <summary>Shows at once where the clip stands.</summary>
    public void Sample() => _shown?.Show();

    bool IMoving.Move()
    {
        if (!IsPlaying || _shown is not { } state)
            return false;
        state.Advance(Clock.Delta);
        state.Show();
        state.RunCues();
        // A cue may have started another one.
        if (_shown == state && state.IsOver)
            IsPlaying = false;
        return IsPlaying;
    }

    protected override void OnEnabled()
    {
        if (AutoPlay && Default is not null && !_goesOn)
            Play();
        else if (IsPlaying)
            GoOn();
        _goesOn = false;
    }

    internal override void GoOnLike(Component other, Cloner cloner)
    {
        var from = (ClipPlayer)other;
        foreach (var (name, state) in from._states)
            _states[name] = state.For(Object);
        _shown = from._shown is { } shown ? _states[shown.Name] : null;
        IsPlaying = _goesOn = from.IsPlaying;
    }

    private void GoOn()
    {
        if (IsOn)
            Object.Stage!.Movers.Add(this);
    }
}
