/*
 * Starts music, fanfares and voices once SoundSystem.Play has let them through. Each method makes
 * room in its group, fills a slot, starts it and tells the duck helper, but only if a sound really
 * started. For fanfares and voices, Play also works out when the other sounds may come back;
 * UpdateCountdowns counts that down each frame and calls EndFanfare or EndVo.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Music, of which one piece is heard, and fanfares and voices, for which the others are turned down.</summary>
public sealed partial class SoundSystem
{
    private const float MusicFadeoutLength = 0.5f;
    private const float FanfareFadeoutLength = 0.5f;

    /// <summary>
    /// RestoresIn above 0 means that a countdown runs; 0 with no data means there is none.
    /// </summary>
    private (ISoundData? Data, float RestoresIn) _fanfare;
    private (ISoundData? Data, float RestoresIn) _vo;

    private void PlayMusic(ISoundData data, SoundGroup group, float fadeInTime)
    {
        if (group.IsSoundEventStaying(data.Id))
        {
            Log<SoundSystem>.Warn("{0} Music is already playing. Aborting.", data.Id);
            return;
        }
        // Whatever waited for the old piece must not start when that fades out, or it would come
        // in over the new one.
        ClearQueuedMusic();
        foreach (var slot in group.GetPlayingSoundSlots())
            group.StopSoundInSlot(slot, MusicFadeoutLength);
        if (group.GetAvailableSoundSlot() is not (>= 0 and var free) || GetMixerForData(data) is not { } mixer)
            return;
        group.SetSlot(free, data);
        // Without a fade-in of its own, the new piece takes as long to rise as the old ones take
        // to fall, so the two cross.
        if (group.PlaySoundSlot(free, fadeInTime > 0 ? fadeInTime : MusicFadeoutLength, mixer) is not null)
            _duckHelper!.MusicStarted();
    }

    private void PlayFanfare(ISoundData data, SoundGroup group, float fadeInTime, float freqMultiplier)
    {
        // The time until the others return is taken from the clip's length, which says nothing
        // about the end of a loop.
        if (data.Loop)
        {
            Log<SoundSystem>.Error("Fanfare cannot be configured to loop. Skipping Fanfare playback: {0}", data.Id);
            return;
        }
        // A negative slot means there is none. The fanfare is then dropped, with a warning only if
        // it was meant to override.
        if (group.GetFreeSlot(null) is not (>= 0 and var slot))
        {
            if (data.OverrideExisting)
                Log<SoundSystem>.Warn("Playing fanfare error, no slots available");
            return;
        }
        foreach (var other in group.GetPlayingSoundSlots())
            group.StopSoundInSlot(other, FanfareFadeoutLength);
        if (Play(data, group, slot, fadeInTime, freqMultiplier) is not { } seconds)
            return;
        _duckHelper!.FanfareStarted(data);
        _fanfare = (data, seconds);
    }

    private void PlayVo(ISoundData data, SoundGroup group, float fadeInTime)
    {
        if (data.Loop)
        {
            Log<SoundSystem>.Error("VO cannot be configured to loop. Skipping VO playback: {0}", data.Id);
            return;
        }
        // Voices use slot 0 alone, so one is heard at a time: a new one either replaces it or is
        // dropped.
        if (group.IsSlotPlaying(0))
        {
            if (!data.OverrideExisting)
                return;
            group.StopSounds([0]);
        }
        if (Play(data, group, 0, fadeInTime, 1) is not { } seconds)
            return;
        _duckHelper!.VoStarted(data);
        _vo = (data, seconds);
    }

    // Returns the seconds after which the others come back.
    private float? Play(ISoundData data, SoundGroup group, int slot, float fadeInTime, float freqMultiplier)
    {
        if (GetMixerForData(data) is not { } mixer)
            return null;
        group.SetSlot(slot, data);
        if (group.PlaySoundSlot(slot, fadeInTime, mixer, freqMultiplier) is not { Clip: { } clip } source)
            return null;
        // A higher pitch shortens the clip: 3 seconds at pitch 1.5 last 2, and with a
        // RestoreOffset of 0.5 the others return after 1.5. The result is kept just above 0,
        // because 0 would mean no countdown and the others would never be brought back.
        return source.Pitch > 0
            ? MathF.Max(clip.Seconds / source.Pitch - data.RestoreOffset, float.Epsilon)
            : float.Epsilon;
    }

    private void UpdateCountdowns()
    {
        // The check for more than 0 comes first, so that a finished countdown isn't reduced again
        // or ended twice.
        if (_fanfare.RestoresIn > 0 && (_fanfare.RestoresIn -= Clock.Delta) <= 0)
            EndFanfare();
        if (_vo.RestoresIn > 0 && (_vo.RestoresIn -= Clock.Delta) <= 0)
            EndVo();
    }

    private void EndFanfare()
    {
        // Also called when a sound is stopped early. Without data there is nothing to restore, so
        // a second call does no harm.
        if (_fanfare.Data is { } data)
            _duckHelper!.FanfareEnded(data);
        _fanfare = default;
    }

    private void EndVo()
    {
        if (_vo.Data is { } data)
            _duckHelper!.VoEnded(data);
        _vo = default;
    }
}
