using System.Numerics;

namespace Lightbox;

/// <summary>A tween that a template describes. It rests while its object is off.</summary>
public sealed class Motion : Component
{
    private Tween? _tween;
    private bool _rests;

    // What the tween of the original was in the middle of, and whether it played.
    private Tween? _copied;
    private bool? _playsOn;

    [Set]
    public MotionKind Kind { get; set; }

    /// <summary>What is changed; without it, what fits on the own object.</summary>
    [Set]
    public Component? Target { get; set; }

    [Set]
    public Vector3? To { get; set; }

    /// <summary>The end of a fade or a fill, or of all axes alike.</summary>
    [Set]
    public float Amount { get; set; }

    [Set]
    public Color Color { get; set; }

    [Set]
    public float Seconds { get; set; } = 1;

    [Set]
    public float Delay { get; set; }

    [Set]
    public Ease Ease { get; set; } = Ease.OutQuad;

    [Set]
    public float Overshoot { get; set; } = Easing.DefaultOvershoot;

    [Set]
    public float Period { get; set; }

    /// <summary>-1 for ever.</summary>
    [Set]
    public int Loops { get; set; } = 1;

    [Set]
    public LoopKind LoopKind { get; set; }

    /// <summary>The end counts from the start.</summary>
    [Set]
    public bool Relative { get; set; }

    /// <summary>Runs from the given value to what is there.</summary>
    [Set]
    public bool From { get; set; }

    /// <summary>Plays when the object starts.</summary>
    [Set]
    public bool AutoPlay { get; set; } = true;

    /// <summary>The tween is gone when it is over.</summary>
    [Set]
    public bool AutoKill { get; set; } = true;

    /// <summary>A tween was made, and may still be changed.</summary>
    [Set]
    public Signal Created { get; set; } = new();

    [Set]
    public Signal Completed { get; set; } = new();

    /// <summary>Made with the settings as they are when it is first asked for, or when the object starts.</summary>
    public Tween? Tween
    {
        get
        {
            if (_tween is null && !IsDestroyed && !Object.IsTemplate)
                Create(_copied);
            return _tween;
        }
    }

    /// <summary>Makes the tween anew, in the place of the one before, and leaves it paused.</summary>
    public void Create() => Create(null);

    protected override void OnCreated()
    {
        // What comes from somewhere else must not be seen where it belongs before.
        if (From || _copied is not null)
            Create(_copied);
    }

    protected override void OnStarted()
    {
        if (_playsOn ?? AutoPlay)
            Tween?.Play();
    }

    protected override void OnEnabled()
    {
        if (_rests)
            _tween?.Play();
        _rests = false;
    }

    protected override void OnDisabled()
    {
        _rests = _tween is { IsPlaying: true };
        _tween?.Pause();
    }

    protected override void OnDestroyed() => _tween?.Kill();

    internal override void GoOnLike(Component other, Cloner cloner)
    {
        var from = (Motion)other;
        if (from._tween is not { IsActive: true, IsComplete: false } tween)
            return;
        _copied = tween.Snapshot();
        if (from.HasStarted)
            _playsOn = tween.IsPlaying || from._rests;
    }

    private void Create(Tween? copied)
    {
        _copied = null;
        _tween?.Kill();
        if (Make() is not { } tween)
        {
            HostLog.Error($"{Object.Path} has nothing for a motion of the kind {Kind}", this);
            return;
        }
        tween.Ease(Ease, Overshoot, Period).Delay(Delay).Loops(Loops, LoopKind).Keep(!AutoKill).Paused();
        tween.WhenComplete(Completed.Raise);
        if (Relative)
            tween.Relative();
        if (copied is not null)
            tween.GoOnLike(copied);
        else if (From)
            tween.From();
        _tween = tween;
        Created.Raise();
    }

    private ValueTween? Make()
    {
        var end = To ?? new Vector3(Amount);
        var target = Target.OrNull();
        var place = target as Placement ?? target?.Place ?? Place;
        return Kind switch
        {
            MotionKind.Move when place is Box box => box.SlideTo(new Vector2(end.X, end.Y), Seconds),
            MotionKind.Move => place.MoveTo(end, Seconds),
            MotionKind.LocalMove => place.LocalMoveTo(end, Seconds),
            MotionKind.Turn => place.TurnTo(end, Seconds),
            MotionKind.Scale => place.ScaleTo(end, Seconds),
            MotionKind.Size when place is Box box => box.SizeTo(new Vector2(end.X, end.Y), Seconds),
            MotionKind.Fade when Find<Group>() is { } group => group.FadeTo(Amount, Seconds),
            MotionKind.Fade => Find<Graphic>()?.FadeTo(Amount, Seconds),
            MotionKind.Color => Find<Graphic>()?.ColorTo(Color, Seconds),
            MotionKind.Fill => Find<Picture>()?.FillTo(Amount, Seconds),
            _ => null,
        };

        T? Find<T>()
            where T : Component => target is null ? Object.Get<T>() : target as T;
    }
}
