namespace Lightbox;

/// <summary>
/// Moves something from one state to another over time. It plays by itself from the next frame on and is gone when it
/// is over, unless told otherwise. What is gone stays harmless: every call on it does nothing.
/// </summary>
public abstract class Tween : IWait
{
    // Rounding in the frames' times must not cost a further frame.
    private const double Moment = 1e-5;

    private readonly TweenRunner _runner = Stage.Current.Tweens;
    private double _position;
    private double _waited;
    private bool _backwards;
    private bool _hasStarted;
    private bool _hasMoved;

    private protected Tween() => _runner.Add(this);

    /// <summary>1 is the usual speed.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Not gone yet.</summary>
    public bool IsActive { get; private set; } = true;
    public bool IsPlaying { get; private set; } = true;

    /// <summary>Ran to its end, and wasn't rewound since.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>What it belongs to: usually what it changes. When that is destroyed, the tween ends.</summary>
    public StageItem? Target { get; internal set; }

    /// <summary>The share of its time that has passed, from 0 to 1; of an endless tween, of the current pass.</summary>
    public float Elapsed =>
        IsComplete ? 1
        : Cycle == 0 ? 0
        : (float)(IsEndless ? _position % Cycle / Cycle : _position / End);

    bool IWait.IsOver => !IsActive || IsComplete;

    internal Easing Easing { get; set; } = new(Ease.OutQuad, Easing.DefaultOvershoot, 0);
    internal float DelaySeconds { get; set; }
    internal int Passes { get; set; } = 1;
    internal LoopKind LoopKind { get; set; }
    internal bool IsKept { get; set; }
    internal bool IsRealTime { get; set; }
    internal TweenCallbacks Callbacks { get; } = new();

    /// <summary>Stands in the runner's list.</summary>
    internal bool IsListed { get; set; }

    /// <summary>Moved by a sequence, and no more by itself.</summary>
    internal bool IsOwned { get; private set; }

    /// <summary>Seconds that it takes in a sequence.</summary>
    internal double Span => (DelaySeconds + End) / (TimeScale > 0 ? TimeScale : 1);

    /// <summary>Seconds of one pass.</summary>
    private protected double Cycle { get; set; }

    private bool IsEndless => Passes < 0 && Cycle > 0;
    private double End => IsEndless ? double.PositiveInfinity : Cycle * Math.Max(Passes, 1);
    private bool IsSteered => IsActive && !IsOwned;

    /// <summary>Without the delay; endless tweens last for ever.</summary>
    public float Duration(bool loops = true) => (float)(loops ? End : Cycle);

    public void Play() => Play(backwards: false);

    /// <summary>Runs back to the start and stays there.</summary>
    public void PlayBackwards() => Play(backwards: true);

    public void Pause()
    {
        if (IsSteered)
            IsPlaying = false;
    }

    public void Restart(bool delay = true)
    {
        Rewind(delay);
        Play();
    }

    /// <summary>Puts everything back to the start and pauses there.</summary>
    public void Rewind(bool delay = true)
    {
        if (!IsSteered)
            return;
        IsPlaying = false;
        _waited = delay ? 0 : DelaySeconds;
        Reset();
    }

    /// <summary>Jumps to the end; an endless tween has none and is rewound.</summary>
    public void Complete()
    {
        if (!IsSteered || IsComplete)
            return;
        if (IsEndless)
        {
            Rewind();
            return;
        }
        _waited = DelaySeconds;
        Seek(End, jumps: true);
        if (IsActive)
            Finish();
    }

    /// <summary>Ends its life where it stands, or at its end.</summary>
    public void Kill(bool complete = false)
    {
        if (complete)
            Complete();
        if (!IsActive)
            return;
        IsActive = false;
        IsPlaying = false;
        OnKilled();
        Listeners.Call(Callbacks.Killed);
    }

    internal bool EndsWithTarget()
    {
        if (Target is { IsDestroyed: true })
            Kill();
        return !IsActive;
    }

    internal void Advance(double seconds)
    {
        if (EndsWithTarget())
            return;
        seconds *= TimeScale;
        if (_backwards)
        {
            Seek(_position - seconds, jumps: false);
            if (!IsActive || _position > 0)
                return;
            IsPlaying = false;
            Reset();
            return;
        }
        if (_waited < DelaySeconds)
        {
            _waited += seconds;
            if (_waited < DelaySeconds - Moment)
                return;
            seconds = Math.Max(_waited - DelaySeconds, 0);
            _waited = DelaySeconds;
        }
        Seek(_position + seconds, jumps: false);
        if (IsActive && IsPlaying && _position >= End)
            Finish();
    }

    internal void BeOwned()
    {
        IsOwned = true;
        IsPlaying = false;
        // A sequence has to end.
        Passes = Math.Max(Passes, 1);
    }

    /// <summary>Goes where a sequence stands, in seconds from where this was put into it.</summary>
    internal void Follow(double seconds, bool jumps)
    {
        if (EndsWithTarget())
            return;
        var to = seconds * TimeScale - DelaySeconds;
        if (to < 0)
        {
            Reset();
            return;
        }
        var wasComplete = IsComplete;
        to = Math.Min(to, End);
        if (_hasMoved && to == _position)
            return;
        Seek(to, jumps);
        if (!IsActive)
            return;
        IsComplete = _position >= End;
        if (IsComplete && !wasComplete)
            Listeners.Call(Callbacks.Completed);
    }

    /// <summary>Takes the place of one that changes the same on another object.</summary>
    internal virtual void GoOnLike(Tween other)
    {
        (_position, _waited, _backwards) = (other._position, other._waited, other._backwards);
        (_hasStarted, _hasMoved) = (other._hasStarted, other._hasMoved);
    }

    /// <summary>As it stands now, however the tween goes on.</summary>
    internal Tween Snapshot() => (Tween)MemberwiseClone();

    /// <summary>Back to the state in which it started, without a word to anybody.</summary>
    internal void Reset()
    {
        IsComplete = false;
        _position = 0;
        // Once is enough: others may be moving the same thing by now.
        if (_hasMoved)
            OnReset();
        _hasMoved = false;
    }

    /// <summary>Looks at what is there when the tween begins.</summary>
    private protected abstract void OnStarted();

    /// <param name="jumps">Skips what would have happened on the way.</param>
    private protected abstract void OnMoved(double from, double to, bool jumps);

    private protected abstract void OnReset();

    private protected virtual void OnKilled() { }

    /// <summary>The pass that a position lies in, and the seconds since it began; the end belongs to the last pass.</summary>
    private protected (int Pass, double Seconds) Locate(double position)
    {
        if (Cycle == 0)
            return (0, 0);
        var pass = (int)Math.Min(position / Cycle, IsEndless ? int.MaxValue : Math.Max(Passes, 1) - 1);
        return (pass, position - pass * Cycle);
    }

    /// <summary>The eased share of the way at a time in a pass.</summary>
    private protected float ShareAt(int pass, double seconds)
    {
        var share = Cycle == 0 ? 1 : (float)(seconds / Cycle);
        return Easing.At(LoopKind == LoopKind.BackAndForth && pass % 2 == 1 ? 1 - share : share, (float)Cycle);
    }

    private void Play(bool backwards)
    {
        if (!IsSteered || !backwards && IsComplete)
            return;
        _backwards = backwards;
        IsComplete = false;
        IsPlaying = true;
        _runner.Add(this);
    }

    private void Seek(double to, bool jumps)
    {
        if (!_hasStarted)
        {
            _hasStarted = true;
            OnStarted();
            if (!IsActive)
                return;
        }
        _hasMoved = true;
        var from = _position;
        _position = to >= End - Moment ? End : Math.Max(to, 0);
        OnMoved(from, _position, jumps);
    }

    private void Finish()
    {
        IsComplete = true;
        IsPlaying = false;
        Listeners.Call(Callbacks.Completed);
        // The callback may have started it again.
        if (IsComplete && !IsKept)
            Kill();
    }
}
