/*
 * Stops the listed sounds, each fading over FadeOutTime; the base class decides when all of them
 * go, while StopSound ends one.
 */
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades its sounds out.</summary>
public sealed class TriggerSoundStop : TriggerStopBase
{
    [Set, RowId(typeof(ProtoSound))]
    public string[] SoundIds { get; set; } = [];

    [Set]
    public float FadeOutTime { get; set; } = 1;

    /// <param name="id">Which of its sounds, from 0.</param>
    public void StopSound(int id)
    {
        // An index outside the list does nothing: with two ids, -1 and 2 are ignored.
        if (id >= 0 && id < SoundIds.Length)
            SoundSystem?.OnAudioEvent(SoundIds[id], stopAudio: true, fadeTime: FadeOutTime);
    }

    protected override void StopSounds(SoundSystem sounds)
    {
        foreach (var id in SoundIds)
            sounds.OnAudioEvent(id, stopAudio: true, fadeTime: FadeOutTime);
    }
}
