/*
 * Plays an object's default clip with a delay, speed and direction, then raises a signal. Play
 * calls from code and from the Start and Enable modes end in PlayOverride, which starts the
 * PlayLater routine. That routine is kept in _playing, and a new play, Stop or disabling ends it,
 * so its signal is no longer raised. Stopping also poses the object at one end of the clip.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Plays the clip of its object forwards or backwards, after a while and as fast as it should.</summary>
public sealed class UIAnimationController : Component
{
    public enum PlayMode
    {
        Manual,
        Start,
        Enable,
    }

    private ClipPlayer? _anim;
    private Routine? _playing;

    [Set]
    public PlayMode Mode { get; set; }

    [Set]
    public bool Reverse { get; set; }

    [Set]
    public float StartDelay { get; set; }

    [Set]
    public float AnimationSpeed { get; set; } = 1;

    /// <summary>The clip has run through.</summary>
    [Set]
    public Signal CallbackEvents { get; set; } = new();

    /// <summary>
    /// Null without a player or a default clip; a result therefore means that _anim is there.
    /// </summary>
    private ClipState? State => _anim?.Default is { } clip ? _anim[clip.Name] : null;

    public void Play() => PlayOverride(null, null);

    /// <summary>
    /// A null takes the component's own setting. Asking again restarts the wait from the beginning.
    /// </summary>
    public void PlayOverride(float? startDelayOverride, float? animationSpeedOverride)
    {
        if (FindState() is not { } state || !IsOn || !_anim!.IsOn)
            return;
        StopRoutine(_playing);
        _playing = StartRoutine(
            PlayLater(state, startDelayOverride ?? StartDelay, animationSpeedOverride ?? AnimationSpeed)
        );
    }

    /// <param name="reset">Shows the clip's beginning, not its end.</param>
    public void Stop(bool reset)
    {
        if (FindState() is not { } state || !IsOn)
            return;
        StopRoutine(_playing);
        ShowAndStop(state, reset ? 0 : state.Length);
    }

    protected override void OnCreated()
    {
        _anim = Object.Get<ClipPlayer>();
        // Otherwise the player could start the clip by itself, regardless of Mode and StartDelay.
        _anim?.AutoPlay = false;
    }

    protected override void OnStarted()
    {
        if (Mode == PlayMode.Start)
            Play();
    }

    protected override void OnEnabled()
    {
        if (Mode == PlayMode.Enable)
            Play();
    }

    protected override void OnDisabled()
    {
        StopRoutine(_playing);
        // Runs even when nothing was playing. A clip that plays once forwards is left at its end;
        // reversed or repeating ones go to their beginning. State is used instead of FindState so
        // that a missing clip logs nothing here.
        if (State is { } state)
            ShowAndStop(state, state.Wrap == ClipWrap.Once && !Reverse ? state.Length : 0);
    }

    private ClipState? FindState()
    {
        if (State is { } state)
            return state;
        Log<UIAnimationController>.Error($"{Name} (UIAnimationController): Animation component has no AnimationClip");
        return null;
    }

    private void ShowAndStop(ClipState state, float time)
    {
        state.Time = time;
        // The new time has to be sampled before the stop, so that the object takes on that pose.
        _anim!.Sample();
        _anim.Stop();
    }

    private IEnumerator<object?> PlayLater(ClipState state, float delay, float speed)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        (state.Speed, state.Time) = Reverse ? (-speed, state.Length) : (speed, 0);
        _anim!.Play(state.Name);
        // Speed stretches the wait: a clip of 2 seconds at speed 0.5 takes 4. The positive speed
        // is used here, also in reverse.
        yield return Wait.Seconds(state.Length / speed);
        CallbackEvents.Raise();
    }
}
