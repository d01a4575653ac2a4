/*
 * Turns the moments of its object's life, and calls from outside, into loop requests to the sound
 * system. Play and the stop method both go through Send, which copies the component's settings
 * into a SoundLoopSettings with the component as its source. The sound system then does the
 * waiting, picking and repeating, and keeps one loop for each component, so a new start is ignored
 * while an earlier one is pending.
 */
using Lexaloo.App;
using Lightbox;
using static Lexaloo.Ui.AdvancedAudioEventType;

namespace Lexaloo.Ui;

/// <summary>Has one of its sounds played when it comes or goes, or when it is asked to; once or again and again.</summary>
public sealed class TriggerSound : SoundComponent
{
    [Set, RowId(typeof(ProtoSound))]
    public string[] SoundIds { get; set; } = [];

    [Set]
    public bool PlayOnAwake { get; set; } = true;

    [Set]
    public bool PlayOnDestroy { get; set; }

    [Set]
    public bool PlayOnDisable { get; set; }

    [Set]
    public float PlayAfterDelay { get; set; }

    [Set]
    public bool RandomizeStartDelay { get; set; }

    [Set]
    public float MinStartDelay { get; set; }

    [Set]
    public float MaxStartDelay { get; set; } = 1;

    [Set]
    public bool FadeIn { get; set; }

    [Set]
    public float FadeInTime { get; set; } = 1;

    [Set]
    public bool FadeOut { get; set; }

    [Set]
    public float FadeOutTime { get; set; } = 1;

    [Set]
    public bool IsLooping { get; set; }

    [Set]
    public int LoopCount { get; set; } = -1;

    [Set]
    public float LoopingDelay { get; set; }

    [Set]
    public bool RandomizeLoopDelay { get; set; }

    [Set]
    public float MinLoopDelay { get; set; }

    [Set]
    public float MaxLoopDelay { get; set; } = 1;

    [Set]
    public bool StopLoopOnDestroy { get; set; }

    [Set]
    public bool StopLoopOnDisable { get; set; } = true;

    public void Play() => Play(SoundIds);

    public void Play(int soundIndex)
    {
        // An index out of range is ignored.
        if (soundIndex >= 0 && soundIndex < SoundIds.Length)
            Play([SoundIds[soundIndex]]);
    }

    /// <summary>Plays once, unless a number of repeats is set.</summary>
    public void TriggerStartSounds()
    {
        // Turns the endless default of -1 into 1, while 0 and above stay. The new value is kept,
        // so later starts of this component use it too.
        if (LoopCount < 0)
            LoopCount = 1;
        StartSounds();
    }

    /// <summary>
    /// The sound system finds the loop by component, not by the ids, and ends it only if IsLooping
    /// is set.
    /// </summary>
    public void TriggerStopLoopingSounds() => Send(StopTriggerSoundLoop, SoundIds);

    public void StartSounds()
    {
        // With PlayOnAwake, the start may come late, after the object was hidden again, and is
        // then left out.
        if (!PlayOnAwake || Object.IsActive)
            Play();
    }

    protected override void OnEnabled()
    {
        // The 0 leaves only the delay from the sound config. PlayAfterDelay is counted afterwards
        // by the sound system, so the two add up: 0.5 and 2 make 2.5 seconds.
        if (PlayOnAwake)
            DoAfter(0, StartSounds);
    }

    protected override void OnDisabled() => Leave(PlayOnDisable, StopLoopOnDisable);

    protected override void OnDestroyed() => Leave(PlayOnDestroy, StopLoopOnDestroy);

    private void Leave(bool plays, bool stops)
    {
        if (IsGameShuttingDown)
            return;
        // Playing goes before stopping: with both set, the running loop isn't stopped.
        if (plays)
            TriggerStartSounds();
        else if (stops)
            TriggerStopLoopingSounds();
    }

    private void Play(string[] soundIds) => Send(StartTriggerSoundLoop, soundIds);

    private void Send(AdvancedAudioEventType type, string[] soundIds)
    {
        // One id that isn't empty is enough to send them all; with none, neither a start nor a
        // stop is sent.
        if (!Array.Exists(soundIds, static id => id.Length > 0))
            return;
        // The values are taken at this moment, so changing a delay or count on the component later
        // doesn't alter a loop that already runs.
        SoundSystem?.OnAdvancedAudioEvent(
            new()
            {
                EventType = type,
                SoundLoopSettings = new()
                {
                    SourceComponent = this,
                    SoundIds = soundIds,
                    PlayAfterDelay = PlayAfterDelay,
                    RandomizeStartDelay = RandomizeStartDelay,
                    MinStartDelay = MinStartDelay,
                    MaxStartDelay = MaxStartDelay,
                    FadeIn = FadeIn,
                    FadeInTime = FadeInTime,
                    FadeOut = FadeOut,
                    FadeOutTime = FadeOutTime,
                    IsLooping = IsLooping,
                    LoopCount = LoopCount,
                    LoopingDelay = LoopingDelay,
                    RandomizeLoopDelay = RandomizeLoopDelay,
                    MinLoopDelay = MinLoopDelay,
                    MaxLoopDelay = MaxLoopDelay,
                },
            }
        );
    }
}
