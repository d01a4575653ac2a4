using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Plays all motions of its object as one: after each other, or together.</summary>
public sealed class MotionSequencer : Component
{
    private const int LoopInfinite = -1;

    private Motion[] _animations = [];
    private Sequence? _sequence;

    [Set]
    public bool Parallel { get; set; }

    /// <summary>Plays when the object comes on, each time anew.</summary>
    [Set]
    public bool PlayOnEnable { get; set; }

    /// <summary>Starts each time from what is there then.</summary>
    [Set]
    public bool ForceRecreate { get; set; }

    /// <summary>An object that goes off stands where it began, not where it was going.</summary>
    [Set]
    public bool DontCompleteOnDisable { get; set; }

    [Set]
    public float Delay { get; set; }

    /// <summary>-1 for ever.</summary>
    [Set]
    public int Loop { get; set; } = 1;

    [Set]
    public LoopKind LoopType { get; set; }

    /// <summary>Of the whole, besides those of the motions.</summary>
    [Set]
    public Ease Ease { get; set; }

    /// <summary>A pause between two rounds.</summary>
    [Set]
    public float LoopDelay { get; set; }

    [Set]
    public TweenValueOverride[] OverrideFromValues { get; set; } = [];

    public void Play()
    {
        ResetAnimationSpeed();
        _sequence?.Play();
    }

    public void Restart()
    {
        ResetAnimationSpeed();
        if (!ForceRecreate)
        {
            _sequence?.Restart();
            return;
        }
        if (_sequence is null)
            return;
        _sequence.Kill();
        foreach (var animation in _animations)
            animation.Create();
        SetupSequence();
        _sequence?.Play();
    }

    /// <summary>What never ends goes back to its beginning.</summary>
    public void Complete()
    {
        ResetAnimationSpeed();
        if (Loop == LoopInfinite)
            _sequence?.Rewind();
        else
            _sequence?.Complete();
    }

    public void Kill(bool complete) => _sequence?.Kill(complete);

    public void Pause() => _sequence?.Pause();

    /// <summary>Until it is played again.</summary>
    public void FastForward(float timeScale)
    {
        if (_sequence is { IsPlaying: true } sequence)
            sequence.TimeScale = timeScale;
    }

    public void ResetAnimationSpeed() => _sequence?.TimeScale = 1;

    protected override void OnCreated()
    {
        _animations = [.. Object.GetAll<Motion>()];
        foreach (var animation in _animations)
            (animation.AutoPlay, animation.AutoKill) = (false, false);
    }

    protected override void OnStarted()
    {
        SetupSequence();
        if (PlayOnEnable)
            Play();
    }

    protected override void OnEnabled()
    {
        if (PlayOnEnable)
            Restart();
    }

    protected override void OnDisabled()
    {
        if (DontCompleteOnDisable)
            _sequence?.Rewind();
        else if (PlayOnEnable)
            Complete();
    }

    protected override void OnDestroyed() => _sequence?.Kill();

    private void SetupSequence()
    {
        if (_animations.Length == 0)
            return;
        _sequence = new Sequence().Keep(!ForceRecreate).Paused();
        foreach (var animation in _animations)
        {
            Array.Find(OverrideFromValues, one => one.Animation == animation)?.Apply();
            if (animation.Tween is not { } tween)
                continue;
            if (Parallel)
                _sequence.Insert(0, tween);
            else
                _sequence.Append(tween);
        }
        if (Loop is LoopInfinite or > 1)
            _sequence.Gap(LoopDelay);
        _sequence.Delay(Delay).Loops(Loop, LoopType).Ease(Ease);
    }
}
