/*
 * Runs a fixed set of audio places for one group of sounds. A caller asks AllowedToPlaySoundEvent
 * first, because GetFreeSlot doesn't look at the limit of copies; GetFreeSlot then reserves a
 * place, and PlaySoundSlot lifts the reservation and starts the sound, at once or later. Fades
 * advance only through UpdateFades, which needs a call every frame. Volume and Mute are kept here
 * and handed to the places, so sounds that start later take them over as well.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// The places of one kind of sound. A new sound takes a free one, or that of a less important sound; copies of one sound
/// are limited.
/// </summary>
public sealed class SoundGroup
{
    private const int InvalidSlotIndex = -1;

    private readonly SoundSystem _soundSystem;
    private readonly SoundConfig _config;
    private readonly SoundGroupType _type;
    private readonly AudioItem[] _audioItems;
    private readonly Random _random;
    /// <summary>
    /// The variants played last of the sound in _lastVariantsOf, oldest first; PickVariant avoids
    /// them.
    /// </summary>
    private readonly Queue<int> _lastVariants = [];
    private string _lastVariantsOf = "";

    internal SoundGroup(
        SoundSystem soundSystem,
        SoundConfig config,
        SceneObject home,
        SoundGroupType type,
        Random random
    )
    {
        (_soundSystem, _config, _type, _random) = (soundSystem, config, type, random);
        var count = config.NumberOfAudioSources.GetValueOrDefault(type, 1);
        _audioItems = [.. Enumerable.Range(0, count).Select(_ => new AudioItem(home.Add<SoundSource>()))];
    }

    public bool Mute { get; private set; }

    /// <summary>Lower while other sounds come first.</summary>
    public float Volume { get; private set; } = SoundSystem.MaxVolume;

    public bool IsFading => Array.Exists(_audioItems, static item => item.IsFading);

    /// <summary>Whether another copy may begin now; it may end the oldest to make room.</summary>
    public bool AllowedToPlaySoundEvent(ISoundData data)
    {
        // Holds looks at the last sound of a place, so a copy that has already ended still counts
        // for the check of frames below.
        var copies = _audioItems.Where(item => item.Holds(data.Id)).ToArray();
        if (Array.Exists(copies, item => item.FrameStarted > Clock.Frame - SoundSystem.MaxDuplicateOverlapFrames))
            return false;
        var playing = copies.Where(static item => item.IsPlaying).OrderBy(static item => item.FrameStarted).ToArray();
        // The sound's own limit wins if it is above 0; otherwise that of the configuration holds.
        var limit = data.MaxSimultaneousVoices > 0 ? data.MaxSimultaneousVoices : _config.MaxDuplicateSoundsPlaying;
        if (playing.Length < limit)
            return true;
        if (data.KillNewestIfMaxReached)
            return false;
        // The list is sorted by starting frame, so the first is the oldest copy.
        playing[0].Stop();
        return true;
    }

    /// <summary>A place for a sound, which is reserved for it; without a sound only whether one is free.</summary>
    public int GetFreeSlot(ISoundData? data)
    {
        // A reserved place is silent until its sound begins, so IsPlaying alone would give it away
        // twice.
        var free = Array.FindIndex(_audioItems, static item => !item.IsReserved && !item.IsPlaying);
        if (data is null)
            return free;
        if (free < 0)
            free = StealSlot(data);
        if (free >= 0)
            return SetSlot(free, data);
        Log<SoundGroup>.InfoParams(
            "All audio source in group {0} -- all slots are playing ({1} total) -- Unable to play: {2}",
            _type,
            _audioItems.Length,
            data.SoundFiles[0]
        );
        return InvalidSlotIndex;
    }

    /// <summary>
    /// Only notes the sound and reserves the place; it doesn't stop what is still playing there.
    /// Gives -1 for a place that doesn't exist.
    /// </summary>
    public int SetSlot(int slot, ISoundData data)
    {
        if (!IsSlot(slot))
            return InvalidSlotIndex;
        var item = _audioItems[slot];
        item.SoundData = data;
        item.IsReserved = true;
        return slot;
    }

    /// <summary>Plays a sound wherever there is a place for it.</summary>
    public bool PlaySoundFile(ISoundData data, float fadeInTime, MixerGroup mixer) =>
        GetFreeSlot(data) is >= 0 and var slot && PlaySoundSlot(slot, fadeInTime, mixer) is not null;

    /// <summary>Plays the sound that the place is reserved for.</summary>
    public SoundSource? PlaySoundSlot(int slot, float fadeInTime, MixerGroup? mixer, float freqMultiplier = 1)
    {
        if (!IsSlot(slot))
        {
            Log<SoundGroup>.Error("Sound Group: Attempted to play an invalid sound slot.");
            return null;
        }
        var item = _audioItems[slot];
        // Lifted before the checks below, so that a sound that fails to start doesn't block its
        // place.
        item.IsReserved = false;
        if (item.SoundData is not { } data)
        {
            Log<SoundGroup>.Error("SoundGroup: Attempted to play sound with no data configured.");
            return null;
        }
        if (data.SoundFiles.Count == 0)
            return null;
        var file = data.SoundFiles[_config.UseReducedAudio ? 0 : PickVariant(data)];
        // The draw goes from 1 to 99, so a chance of 25 drops 25 plays in 99. A dropped play gives
        // null, as a failed one does.
        if (data.ThrowawayChance > 0 && data.ThrowawayChance >= _random.Next(1, 100))
            return null;
        if (_soundSystem.GetAudioClip(file) is not { } clip)
        {
            Log<SoundGroup>.Error("Audio Clip : {0} is invalid!", file);
            return null;
        }
        // Loop is set at each play, because RunOut switches it off on the source.
        var source = item.Source;
        (source.Clip, source.Group, source.Loop, source.Mute) = (clip, mixer, data.Loop, Mute);
        // A range with both ends set decides the pitch, and freqMultiplier is then ignored.
        source.Pitch = data is { PitchMin: not 0, PitchMax: not 0 }
            ? Between(data.PitchMin, data.PitchMax)
            : freqMultiplier;
        // Without a maximum the minimum is the fixed volume.
        item.RandomVolume = Math.Clamp(
            data.VolumeMax > 0 ? Between(data.VolumeMin, data.VolumeMax) : data.VolumeMin,
            0,
            SoundSystem.MaxVolume
        );
        // Ends any fade of the last sound, whose closing Stop would otherwise cut off this one. It
        // also sets the fade level, which ApplyVolume needs, and both come before Play so that the
        // sound doesn't begin at the old volume.
        item.Begin(fadeInTime);
        item.ApplyVolume(Volume);
        item.FrameStarted = Clock.Frame;
        source.Play();
        return source;
    }

    public void UpdateFades()
    {
        foreach (var item in _audioItems)
            item.UpdateFade(Volume);
    }

    /// <summary>Ends one copy of a sound.</summary>
    public bool StopSound(ISoundData data, float fadeTime)
    {
        // Compares recordings and not ids, so another sound event that shares a file can be the
        // one that stops. The first such place counts, not the oldest.
        var slot = Array.FindIndex(_audioItems, item => item.IsPlaying && SharesFile(item.SoundData, data));
        if (slot < 0)
            return false;
        StopSoundInSlot(slot, fadeTime);
        return true;
    }

    /// <summary>
    /// The slot must exist, as it isn't checked here. With a fade the place keeps playing until the
    /// fade is over and Stop runs; a fade or sound that begins there meanwhile cancels that.
    /// </summary>
    public void StopSoundInSlot(int slot, float fadeOutTime)
    {
        var item = _audioItems[slot];
        if (fadeOutTime > 0)
            item.Fade(0, fadeOutTime, item.Stop);
        else
            item.Stop();
    }

    public void StopSounds(IEnumerable<int> slots)
    {
        foreach (var slot in slots.Where(IsSlot))
            _audioItems[slot].Stop();
    }

    public void StopAllSounds() => StopSounds(Enumerable.Range(0, _audioItems.Length));

    public void StopLoopingSounds(IReadOnlyCollection<string> ids)
    {
        foreach (var item in _audioItems)
        {
            // Asks the source and not the data whether it loops, so a sound that RunOut is already
            // letting end isn't cut off.
            if (item is { IsPlaying: true, Source.Loop: true, SoundData: { } data } && ids.Contains(data.Id))
                item.Stop();
        }
    }

    public void CancelSoundsPlayingWithAbortTag(string tag, float fadeTimeSeconds)
    {
        for (var slot = 0; slot < _audioItems.Length; slot++)
        {
            if (_audioItems[slot] is { IsPlaying: true } item && item.HasTag(tag))
                StopSoundInSlot(slot, fadeTimeSeconds);
        }
    }

    /// <summary>Lets what loops come to its end, and fade on the way.</summary>
    /// <param name="fadeOutTime">-1 for as long as the recording still lasts.</param>
    public void RunOut(string id, float fadeOutTime)
    {
        foreach (var item in _audioItems.Where(item => item.Holds(id) && item.IsPlaying))
        {
            item.Source.Loop = false;
            // With -1, a recording of 10 seconds that stands at 7 fades for 3. With 0 there is no
            // fade, and it plays to its end at its volume.
            var seconds = fadeOutTime == -1 ? item.Source.Clip!.Seconds - item.Source.Position : fadeOutTime;
            if (seconds > 0)
                item.Fade(0, seconds);
        }
    }

    public void SetVolume(float newVolume)
    {
        // Kept for silent places too: they take it when PlaySoundSlot starts them.
        Volume = newVolume;
        foreach (var item in _audioItems.Where(static item => item.IsPlaying))
            item.ApplyVolume(newVolume);
    }

    public void SetMute(bool mute)
    {
        Mute = mute;
        foreach (var item in _audioItems)
            item.Source.Mute = mute;
    }

    public bool IsSoundEventPlaying(string id) => Array.Exists(_audioItems, item => item.Holds(id) && item.IsPlaying);

    /// <summary>Whether it plays, and isn't just fading away.</summary>
    public bool IsSoundEventStaying(string id) =>
        Array.Exists(_audioItems, item => item.Holds(id) && item is { IsPlaying: true, IsFadingOut: false });

    /// <summary>Whether it has ended, or does within so many seconds; also when its place was taken.</summary>
    public bool IsSoundEventFinishedOrAlmost(string id, float offsetFadeTime) =>
        !Array.Exists(_audioItems, item =>
            item.Holds(id)
            && item.IsPlaying
            && (item.Source.Loop || item.Source.Clip!.Seconds - item.Source.Position >= offsetFadeTime)
        );

    public bool IsSlotPlaying(int slot) => IsSlot(slot) && _audioItems[slot].IsPlaying;

    public IReadOnlyList<int> GetPlayingSoundSlots() =>
        [.. Enumerable.Range(0, _audioItems.Length).Where(IsSlotPlaying)];

    /// <summary>The first place in which nothing is heard.</summary>
    public int GetAvailableSoundSlot() => Array.FindIndex(_audioItems, static item => !item.IsPlaying);

    public SoundSource? GetAudioSource(int index) => IsSlot(index) ? _audioItems[index].Source : null;

    /// <summary>
    /// Files are compared position by position in lists of equal length: a, b matches a, c but not
    /// b, a. A place that has had no sound matches nothing.
    /// </summary>
    private static bool SharesFile(ISoundData? playing, ISoundData data) =>
        playing?.SoundFiles.Count == data.SoundFiles.Count
        && playing.SoundFiles.Zip(data.SoundFiles).Any(static files => files.First == files.Second);

    private bool IsSlot(int slot) => slot >= 0 && slot < _audioItems.Length;

    // The latest of the least important sounds goes, for one that matters more or that ends its kind.
    private int StealSlot(ISoundData data)
    {
        // Least important first, and the latest first among equals. With priorities 1, 1, 3 begun
        // at frames 10, 20, 5, a sound of priority 2 takes the second place, and one of priority 1
        // gets none.
        var candidates = Enumerable
            .Range(0, _audioItems.Length)
            .OrderBy(PriorityOf)
            .ThenByDescending(slot => _audioItems[slot].FrameStarted)
            .ToArray();
        var slot = InvalidSlotIndex;
        // A sound that aborts a tag may take the place of one with that tag, whatever its
        // priority. The fallback is -1 because the usual default, 0, is a real place.
        if (data is { AbortFadeTimeSeconds: > 0, AbortTag: not "" })
            slot = candidates.FirstOrDefault(slot => _audioItems[slot].HasTag(data.AbortTag), InvalidSlotIndex);
        if (slot < 0)
            slot = candidates.FirstOrDefault(slot => PriorityOf(slot) < data.Priority, InvalidSlotIndex);
        if (slot >= 0)
            _audioItems[slot].Stop();
        return slot;
    }

    /// <summary>
    /// A place that has had no sound counts as priority 0.
    /// </summary>
    private int PriorityOf(int slot) => _audioItems[slot].SoundData?.Priority ?? 0;

    private int PickVariant(ISoundData data)
    {
        var count = data.SoundFiles.Count;
        if (!data.MinimizeRepeat || count < 3)
            return _random.Next(count);
        // Leftovers of a sound with more files could cover all the variants of this one, and the
        // draw below would never end.
        if (_lastVariantsOf != data.Id)
            _lastVariants.Clear();
        _lastVariantsOf = data.Id;
        int variant;
        do variant = _random.Next(count);
        while (_lastVariants.Contains(variant));
        _lastVariants.Enqueue(variant);
        // Keeps at most count - 2 variants, so at least two remain to draw from: with 5 files the
        // last 3 are barred.
        if (_lastVariants.Count > count - 2)
            _lastVariants.Dequeue();
        return variant;
    }

    private float Between(float a, float b) => float.Lerp(a, b, _random.NextSingle());
}
