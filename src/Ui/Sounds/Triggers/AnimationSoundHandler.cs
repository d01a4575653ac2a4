/*
 * Gives animation clips methods to play and stop sounds by id. With StopOnDisable, the ids played
 * are remembered and stopped when the component is disabled.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a clip play and stop sounds, and silences with it what it played.</summary>
public sealed class AnimationSoundHandler : SoundComponent
{
    /// <summary>
    /// A set, so a sound played several times is stopped once.
    /// </summary>
    private readonly HashSet<string> _soundIds = [];

    [Set]
    public bool Mute { get; set; }

    [Set]
    public bool StopOnDisable { get; set; }

    [Set]
    public float Delay { get; set; }

    [Set]
    public float FadeTime { get; set; }

    public void PlaySound(string soundId)
    {
        // Holds back new sounds only; stopping works while muted.
        if (Mute)
            return;
        if (soundId.Length == 0)
        {
            Log<AnimationSoundHandler>.Error(
                "PlaySoundEvent NullSoundEventID on gameObject {0} - Check and hook up what you missed",
                Name
            );
            return;
        }
        SoundSystem?.OnAudioEvent(soundId);
        if (StopOnDisable)
            _soundIds.Add(soundId);
    }

    public void StopSound(string soundId)
    {
        SoundSystem?.OnAudioEvent(soundId, stopAudio: true, fadeTime: FadeTime);
        _soundIds.Remove(soundId);
    }

    public void StopAllSoundsForGroup(string groupName)
    {
        // Upper and lower case are the same here, and a name that is no group is ignored.
        if (Enum.TryParse<SoundGroupType>(groupName, ignoreCase: true, out var group))
            SoundSystem?.StopAllGroupSounds(group);
    }

    protected override void OnDisabled()
    {
        // A delay is waited out by the sound system's host, not by this component, so the stop
        // still comes after this one is disabled.
        foreach (var id in _soundIds)
            SoundSystem?.OnAudioEvent(id, stopAudio: true, delay: Delay, fadeTime: FadeTime);
        _soundIds.Clear();
    }
}
