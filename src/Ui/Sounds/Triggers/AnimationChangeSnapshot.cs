/*
 * Passes a snapshot name from an animation clip to the sound system, with the component's own
 * transition time. An empty name is logged with the object's name, so the clip can be found and
 * corrected.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a clip blend the mixer to a snapshot.</summary>
public sealed class AnimationChangeSnapshot : SoundComponent
{
    [Set]
    public float TransitionTimeSeconds { get; set; } = 0.5f;

    public void ChangeSnapshot(string snapshotName)
    {
        if (snapshotName.Length > 0)
            SoundSystem?.ChangeMixerSnapshot(snapshotName, TransitionTimeSeconds);
        else
            Log<AnimationChangeSnapshot>.Error(
                "AnimationChangeSnapshot SnapshotID on gameObject {0} - Check and hook up what you missed",
                Name
            );
    }
}
