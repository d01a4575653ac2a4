/*
 * Decides when sounds stop and leaves to subclasses which ones. Enabling schedules a stop after
 * StopOnAwakeDelay, disabling and destruction stop at once, each only if its switch is on.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Ends sounds when it comes or goes, or when it is asked to.</summary>
public abstract class TriggerStopBase : SoundComponent
{
    [Set]
    public bool StopOnAwake { get; set; } = true;

    [Set]
    public bool StopOnDestroy { get; set; }

    [Set]
    public bool StopOnDisable { get; set; }

    [Set]
    public float StopOnAwakeDelay { get; set; }

    public void StopSounds()
    {
        // With StopOnAwake on, the object must be active, so a delayed stop lapses if it was
        // deactivated meanwhile.
        if (SoundSystem is { } sounds && (!StopOnAwake || Object.IsActive))
            StopSounds(sounds);
    }

    protected abstract void StopSounds(SoundSystem sounds);

    protected override void OnEnabled()
    {
        if (StopOnAwake)
            DoAfter(StopOnAwakeDelay, StopSounds);
    }

    protected override void OnDisabled()
    {
        if (StopOnDisable)
            StopSounds();
    }

    protected override void OnDestroyed()
    {
        if (StopOnDestroy)
            StopSounds();
    }
}
