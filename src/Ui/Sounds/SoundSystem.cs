/*
 * Takes requests by sound id and leads them to the right group. Start builds the groups, the duck
 * helper and the mixer, and until then requests have no effect. PlaySoundEvent waits for the clip
 * files, then Play checks the group's limits, cancels sounds with the same abort tag and goes on
 * by group type. Update moves ducking, countdowns, fades, queues and loops forward, in that order.
 * Stops are counted in _stops, so that a sound still loading when it is stopped isn't heard later.
 */
using System.Collections;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Plays all sounds of the game by their ids. Each belongs to a group that decides how many are heard at once, and what
/// becomes quiet meanwhile.
/// </summary>
public sealed partial class SoundSystem(ISoundDatabase database, ISoundAssetLoader assetLoader, Random random)
    : ISoundSystem,
        ITickedManager
{
    public const float MaxVolume = 1;

    /// <summary>A sound begins once within so many frames.</summary>
    internal const int MaxDuplicateOverlapFrames = 1;

    /// <summary>
    /// The mixer group for each type, used when a sound names no channel of its own or one that
    /// isn't found. A new group type needs an entry here, as the lookup throws without one.
    /// </summary>
    private static readonly Dictionary<SoundGroupType, string> MixerNames = new()
    {
        [SoundGroupType.Music] = "MX Sub",
        [SoundGroupType.Fx] = "FX Sub",
        [SoundGroupType.Fanfare] = "Fanfare Sub",
        [SoundGroupType.Vo] = "VO Sub",
    };

    /// <summary>
    /// Empty until Start, which adds one for every group type.
    /// </summary>
    private readonly Dictionary<SoundGroupType, SoundGroup> _groups = [];

    /// <summary>How often a sound or a group was stopped. What was stopped while it still loaded stays silent.</summary>
    private readonly Dictionary<object, int> _stops = [];
    /// <summary>
    /// Runs the routines, and by being set shows that the system has started.
    /// </summary>
    private SoundHost? _host;
    private SoundDuckHelper? _duckHelper;
    private MixerDesk? _mixer;
    /// <summary>
    /// The routine that runs while something glides; one at a time.
    /// </summary>
    private Routine? _changes;

    public SoundConfig Config => database.Config;

    public bool IsStarted => _host is not null;

    /// <summary>Once, when the mixer is loaded. Before that, whatever is asked for stays silent.</summary>
    public void Start()
    {
        // Kept across scenes, so that a change of scene doesn't take the groups and running
        // routines with it.
        var home = new SceneObject(nameof(SoundSystem), box: false) { KeepAcrossScenes = true };
        // A second call would throw here, because the types are already in the dictionary. Callers
        // check IsStarted first.
        foreach (var type in Enum.GetValues<SoundGroupType>())
            _groups.Add(type, new SoundGroup(this, database.Config, home, type, random));
        _duckHelper = new SoundDuckHelper(this);
        _mixer = assetLoader.LoadAudioMixer();
        if (_mixer is null)
            Log<SoundSystem>.Error("Could not load audio mixer!");
        // Set last: from here on IsStarted is true and Update does its work, which needs the
        // groups and the duck helper.
        _host = home.Add<SoundHost>();
    }

    public void Update()
    {
        if (_host is null)
            return;
        _duckHelper!.UpdateDucking();
        UpdateCountdowns();
        foreach (var group in _groups.Values)
            group.UpdateFades();
        UpdateQueue();
        UpdateLoops();
        // True if there is no routine yet or the last one is over, so a running one isn't doubled.
        if (IsChanging && _changes is not { IsOver: false })
            _changes = _host.StartRoutine(RunEachFrame());
    }

    public void OnAudioEvent(
        string soundEventId,
        bool stopAudio = false,
        float delay = 0,
        SceneObject? position = null,
        float fadeTime = 0,
        float freqMultiplier = 1
    )
    {
        // A delayed request needs the host to wait on, so before Start it is dropped, not kept.
        if (delay > 0)
            _host?.StartRoutine(Later());
        else if (stopAudio)
            StopSoundEvent(soundEventId, fadeTime);
        else
            PlaySoundEvent(soundEventId, fadeTime, freqMultiplier);

        IEnumerator Later()
        {
            yield return Wait.Seconds(delay);
            if (stopAudio)
                StopSoundEvent(soundEventId, 0);
            else
                PlaySoundEvent(soundEventId, fadeTime, freqMultiplier);
        }
    }

    public void Preload(string soundEventId)
    {
        // An unknown id has no files and does nothing. The empty callback is enough, as only the
        // loading matters.
        foreach (var file in database.Get(soundEventId)?.SoundFiles ?? [])
            assetLoader.WhenLoaded(file, static () => { });
    }

    public void StopAllGroupSounds(SoundGroupType groupType)
    {
        // Noted even if the group doesn't exist yet, and for sounds still loading, which the group
        // itself can't stop.
        NoteStop(groupType);
        GroupOf(groupType)?.StopAllSounds();
    }

    /// <summary>Plays over whatever is heard in the group, such as the pronunciation of a word.</summary>
    public void PlayOneShot(SoundGroupType groupType, SoundClip clip, float volumeScale) =>
        GroupOf(groupType)?.GetAudioSource(0)?.PlayOneShot(clip, volumeScale);

    public void SetMuteSounds(bool mute)
    {
        // Reaches only groups that exist, so the mute has to be set after Start to have an effect.
        foreach (var group in _groups.Values)
            group.SetMute(mute);
    }

    public void SetGroupMute(SoundGroupType groupType, bool mute) => GroupOf(groupType)?.SetMute(mute);

    public void StopLoopingSounds(SoundGroupType groupType, IReadOnlyCollection<string> soundIds)
    {
        // Only looping sounds are noted. Others among the ids that are still loading will be
        // heard.
        foreach (var id in soundIds.Where(id => database.Get(id) is { Loop: true }))
            NoteStop(id);
        GroupOf(groupType)?.StopLoopingSounds(soundIds);
    }

    public void StopSounds(SoundGroupType groupType, IEnumerable<int> slots) => GroupOf(groupType)?.StopSounds(slots);

    public bool IsSoundEventPlaying(string soundEventId) =>
        database.Get(soundEventId) is { } data && GroupOf(data.GroupType)?.IsSoundEventPlaying(soundEventId) == true;

    public SoundClip? GetAudioClip(string filename) => assetLoader.LoadAudioClip(filename);

    internal SoundGroup GetSoundGroup(SoundGroupType type) => _groups[type];

    // Whatever glides is heard, so the game must not rest meanwhile.
    private bool IsChanging =>
        _duckHelper!.IsGliding
        || _fanfare.RestoresIn > 0
        || _vo.RestoresIn > 0
        || _groups.Values.Any(static group => group.IsFading);

    private IEnumerator RunEachFrame()
    {
        // Ends by itself once nothing changes any more; Update starts a new one when needed.
        while (IsChanging)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Null before Start, which is why callers use it with a null check.
    /// </summary>
    private SoundGroup? GroupOf(SoundGroupType type) => _groups.GetValueOrDefault(type);

    private void PlaySoundEvent(string soundEventId, float fadeInTime = 0, float freqMultiplier = 1)
    {
        if (soundEventId.Length == 0)
        {
            Log<SoundSystem>.Warn("{0} Null SoundEventID", nameof(PlaySoundEvent));
            return;
        }
        // An unknown id, a sound without files or a muted group ends it here. What is asked for
        // while muted is dropped and doesn't come back when the mute is lifted.
        if (
            database.Get(soundEventId) is not { SoundFiles.Count: > 0 } data
            || GroupOf(data.GroupType) is not { Mute: false } group
        )
            return;
        // The first time it is heard a frame later, unless it was stopped meanwhile.
        var (missing, stops) = (data.SoundFiles.Count, CountStops(data));
        // All files must be there before it plays, as any may be picked. With two files, the first
        // callback brings the count from 2 to 1 and the second to 0, and that one plays.
        foreach (var file in data.SoundFiles)
            assetLoader.WhenLoaded(file, () =>
            {
                // The count of stops must be the same as when the sound was asked for; any stop
                // since then has raised it.
                if (--missing == 0 && stops == CountStops(data))
                    Play(data, group, fadeInTime, freqMultiplier);
            });
    }

    /// <summary>
    /// The key is a sound id or a group type. Both compare by value, so boxing the type does no
    /// harm.
    /// </summary>
    private void NoteStop(object what) => _stops[what] = _stops.GetValueOrDefault(what) + 1;

    /// <summary>
    /// The counts only rise, so a stop of either kind changes the sum: 1 for the sound and 2 for
    /// the group make 3, and one more stop makes 4.
    /// </summary>
    private int CountStops(ISoundData data) =>
        _stops.GetValueOrDefault(data.Id) + _stops.GetValueOrDefault(data.GroupType);

    private void Play(ISoundData data, SoundGroup group, float fadeInTime, float freqMultiplier)
    {
        // Comes before the abort tag, so that a sound that is refused doesn't silence others.
        if (!group.AllowedToPlaySoundEvent(data))
            return;
        if (data.AbortTag.Length > 0)
        {
            foreach (var other in _groups.Values)
                other.CancelSoundsPlayingWithAbortTag(data.AbortTag, data.AbortFadeTimeSeconds);
        }
        // Effects without a mixer group fall through to the second Fx case, which only warns. The
        // default takes voices.
        switch (data.GroupType)
        {
            case SoundGroupType.Music:
                PlayMusic(data, group, fadeInTime);
                break;
            case SoundGroupType.Fx when GetMixerForData(data) is { } mixer:
                group.PlaySoundFile(data, fadeInTime, mixer);
                break;
            case SoundGroupType.Fx:
                Log<SoundSystem>.Warn("Bad Mixer for {0}", data.Id);
                break;
            case SoundGroupType.Fanfare:
                PlayFanfare(data, group, fadeInTime, freqMultiplier);
                break;
            default:
                PlayVo(data, group, fadeInTime);
                break;
        }
    }

    private void StopSoundEvent(string soundEventId, float fadeTime)
    {
        if (database.Get(soundEventId) is not { } data || GroupOf(data.GroupType) is not { } group)
            return;
        NoteStop(data.Id);
        // The others come back at once instead of waiting for the rest of the countdown.
        if (data.GroupType == SoundGroupType.Fanfare)
            EndFanfare();
        else if (data.GroupType == SoundGroupType.Vo)
            EndVo();
        group.StopSound(data, fadeTime);
    }

    /// <summary>
    /// Looks for the sound's own channel first, then for the default of its type. Null means that
    /// the sound can't be played, and callers give up.
    /// </summary>
    private MixerGroup? GetMixerForData(ISoundData data)
    {
        if (_mixer is null)
        {
            Log<SoundSystem>.Error("Mixer Null");
            return null;
        }
        if (data.MixerChannel is { Length: > 0 } channel)
        {
            if (_mixer.Find(channel) is { } own)
                return own;
            Log<SoundSystem>.Error(
                "Invalid mixer group {0} set for {1}! Default mixer will be used.",
                channel,
                data.Id
            );
        }
        return _mixer.Find(MixerNames[data.GroupType]);
    }

    /// <summary>Runs what the system does later.</summary>
    private sealed class SoundHost : Component;
}
