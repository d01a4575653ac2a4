using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Plays the clip of its object when it binds. A property may say whether it plays, or goes back to its beginning.</summary>
public sealed class UIAnimationBinder : UIBinderBase, IAsynchronousBinder
{
    private ClipPlayer? _animation;
    private Routine? _completing;
    private bool _playedThisBind;
    private bool _isPlaying;

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public bool Reverse { get; set; }

    /// <summary>How often a clip that repeats itself plays; 0 for ever.</summary>
    [Set]
    public int LoopTimes { get; set; }

    [Set]
    public float StartDelay { get; set; }

    [Set]
    public float AnimationSpeed { get; set; } = 1;

    /// <summary>Goes back to the beginning when it is over.</summary>
    [Set]
    public bool StopRewindAnimationWhenDone { get; set; }

    [Set]
    public bool DoNothingWhenBoundPropertyIsFalse { get; set; }

    /// <summary>Plays again only after the property was false.</summary>
    [Set]
    public bool OnlyPlayOncePerBindValue { get; set; }

    [Set]
    public bool SkipAnimationIfEmpty { get; set; }

    /// <summary>Of any such binder: the property, and what was played.</summary>
    public static event Action<PropertyIndexPair, ClipPlayer>? AnimationComplete;

    public bool IsBindComplete() => !_isPlaying;

    protected override void OnCreated()
    {
        base.OnCreated();
        _animation = Object.Get<ClipPlayer>();
        if (_animation is null)
            Log<UIAnimationBinder>.Error("UIAnimationBinder has no Animation component");
        else if (_animation.Default is null)
            Log<UIAnimationBinder>.Error("UIAnimationBinder Animation has no AnimationClip component");
        _animation?.AutoPlay = false;
    }

    // An animation that is cut off stands as if it had come to its end.
    protected override void OnDisabled()
    {
        if (!_isPlaying || FindState() is not { } state)
            return;
        StopRoutine(_completing);
        ShowAndStop(state, state.Wrap == ClipWrap.Once && !Reverse ? state.Length : 0);
        Complete();
    }

    protected override void OnBind()
    {
        if (Object.IsActive && _animation is not null)
            StartRoutine(PlayAnimationWithDelay(StartDelay));
    }

    private ClipState? FindState() => _animation?.Default is { } clip ? _animation[clip.Name] : null;

    private IEnumerator<object?> PlayAnimationWithDelay(float seconds)
    {
        _isPlaying = true;
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
        _isPlaying = false;
        if (SkipAnimationIfEmpty && Object.Children.Count == 0 || FindState() is not { } state)
            yield break;
        var plays = !BindProperty.IsBound || GetPropertyValue<bool>(BindProperty);
        if (plays && OnlyPlayOncePerBindValue && _playedThisBind)
            yield break;
        _playedThisBind = plays;
        if (plays)
            Play(state);
        else if (!DoNothingWhenBoundPropertyIsFalse)
            ShowAndStop(state, Reverse ? state.Length : 0);
    }

    private void Play(ClipState state)
    {
        (state.Speed, state.Time) = Reverse ? (-AnimationSpeed, state.Length) : (AnimationSpeed, 0);
        _animation!.Play(state.Name);
        var loops = state.Wrap == ClipWrap.Loop ? LoopTimes : 1;
        if (loops < 1)
            return;
        _isPlaying = true;
        StopRoutine(_completing);
        _completing = StartRoutine(AnimationCompleted(state, loops * state.Length / AnimationSpeed));
    }

    private IEnumerator<object?> AnimationCompleted(ClipState state, float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (StopRewindAnimationWhenDone)
            ShowAndStop(state, 0);
        else if (state.Wrap == ClipWrap.Loop)
            _animation!.Stop();
        Complete();
    }

    private void Complete()
    {
        _isPlaying = false;
        AnimationComplete?.Invoke(BindProperty, _animation!);
    }

    private void ShowAndStop(ClipState state, float time)
    {
        // The player shows only what it plays.
        _animation!.Play(state.Name);
        state.Time = time;
        _animation.Sample();
        _animation.Stop();
    }
}
