/*
 * Stops one chosen sound group; the base class decides when and passes in the sound system.
 */
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Silences a whole group.</summary>
public sealed class TriggerSoundGroupStop : TriggerStopBase
{
    [Set]
    public SoundGroupType Group { get; set; } = SoundGroupType.Fx;

    protected override void StopSounds(SoundSystem sounds) => sounds.StopAllGroupSounds(Group);
}
