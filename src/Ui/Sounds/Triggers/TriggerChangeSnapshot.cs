/*
 * Asks the sound system for a mixer snapshot when the object is enabled, disabled or destroyed, as
 * its switches say. All ways lead through StartChangeSnapshot, which does nothing without a name.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Blends the mixer to a snapshot when it comes or goes.</summary>
public sealed class TriggerChangeSnapshot : SoundComponent
{
    [Set]
    public string SnapshotName { get; set; } = "";

    [Set]
    public bool PlayOnAwake { get; set; } = true;

    [Set]
    public bool PlayOnDisable { get; set; }

    [Set]
    public bool PlayOnDestroy { get; set; }

    [Set]
    public float OnAwakeDelay { get; set; }

    [Set]
    public float TransitionTimeSeconds { get; set; }

    public void StartChangeSnapshot()
    {
        // The call from OnEnabled may come after a delay, when the object may be hidden again;
        // with PlayOnAwake, it must still be active.
        if (SnapshotName.Length > 0 && (!PlayOnAwake || Object.IsActive))
            SoundSystem?.ChangeMixerSnapshot(SnapshotName, TransitionTimeSeconds);
    }

    protected override void OnEnabled()
    {
        if (PlayOnAwake)
            DoAfter(OnAwakeDelay, StartChangeSnapshot);
    }

    protected override void OnDisabled()
    {
        if (PlayOnDisable && !IsGameShuttingDown)
            StartChangeSnapshot();
    }

    protected override void OnDestroyed()
    {
        if (PlayOnDestroy && !IsGameShuttingDown)
            StartChangeSnapshot();
    }
}
