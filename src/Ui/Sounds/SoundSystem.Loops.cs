/*
 * Plays sounds on behalf of components, after a delay and perhaps repeatedly. StartLoop files a
 * SoundLoop with the time it is due; UpdateLoops, called each frame, hands those that are due to
 * PlayLoop, which plays one and sets the next time or ends the loop. Every end goes through
 * EndLoop, and loops whose component is gone are cleared before new ones are added or due ones
 * played.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Sounds that components have played after a while, once or again and again.</summary>
public sealed partial class SoundSystem
{
    /// <summary>
    /// A component has one entry at most. A second start is ignored until the first has ended, even
    /// if that one is a single sound still waiting for its delay.
    /// </summary>
    private readonly Dictionary<Component, SoundLoop> _soundLoops = [];

    private void StartLoop(SoundLoopSettings settings)
    {
        if (!settings.SourceComponent.IsAlive() || _soundLoops.ContainsKey(settings.SourceComponent))
            return;
        EndOrphans();
        var delay = settings.RandomizeStartDelay
            ? Between(settings.MinStartDelay, settings.MaxStartDelay)
            : settings.PlayAfterDelay;
        _soundLoops.Add(settings.SourceComponent, new SoundLoop(settings) { NextPlayTime = After(delay) });
    }

    /// <summary>Ends the loop of the same component; without settings all.</summary>
    private void StopLoops(SoundLoopSettings? settings)
    {
        if (settings is null)
        {
            // Copied, because EndLoop removes from the dictionary; the other loops over its values
            // do the same.
            foreach (var loop in _soundLoops.Values.ToArray())
                EndLoop(loop);
        }
        else if (settings.IsLooping && _soundLoops.TryGetValue(settings.SourceComponent, out var loop))
            EndLoop(loop);
    }

    private void UpdateLoops()
    {
        if (_soundLoops.Count == 0)
            return;
        EndOrphans();
        foreach (var loop in _soundLoops.Values.Where(static loop => loop.NextPlayTime <= Clock.Now).ToArray())
            PlayLoop(loop);
    }

    // What a closed page asked for isn't kept until it is due.
    private void EndOrphans()
    {
        foreach (var loop in _soundLoops.Values.Where(loop => !loop.Settings.SourceComponent.IsAlive()).ToArray())
            EndLoop(loop);
    }

    private void PlayLoop(SoundLoop loop)
    {
        var settings = loop.Settings;
        // Checked when the next turn is due, not after playing. With a count of 2, the third time
        // it is due ends the loop; with 0 nothing is played at all.
        if (settings.LoopCount >= 0 && loop.PlayCount >= settings.LoopCount)
        {
            EndLoop(loop);
            return;
        }
        // What is hidden waits, and loses none of its turns.
        if (!settings.SourceComponent.Object.IsActive)
            return;
        // Needs at least one id. TriggerSound sees to that before it sends the settings.
        var id = settings.SoundIds[random.Next(settings.SoundIds.Length)];
        // The due time stays as it is, so the next update tries again with a new pick. The delay
        // thus runs from the start of a sound: with one sound of 3 seconds and a delay of 1, it
        // repeats once the 3 seconds are over; with a delay of 5, every 5 seconds.
        if (settings.IsLooping && IsSoundEventPlaying(id))
            return;
        PlaySoundEvent(id, loop.PlayCount == 0 && settings.FadeIn ? settings.FadeInTime : 0);
        loop.PlayCount++;
        if (!settings.IsLooping)
        {
            EndLoop(loop);
            return;
        }
        var delay = settings.RandomizeLoopDelay
            ? Between(settings.MinLoopDelay, settings.MaxLoopDelay)
            : settings.LoopingDelay;
        loop.NextPlayTime = After(delay);
    }

    private void EndLoop(SoundLoop loop)
    {
        _soundLoops.Remove(loop.Settings.SourceComponent);
        // Without a fade-out, what is being heard plays on to its end, and only the repeats stop.
        if (loop.Settings is not { IsLooping: true, FadeOut: true })
            return;
        foreach (var id in loop.Settings.SoundIds)
            StopSoundEvent(id, loop.Settings.FadeOutTime);
    }

    /// <summary>
    /// NextSingle is at least 0 and below 1: from 2 to 6, a draw of 0.25 gives 3.
    /// </summary>
    private float Between(float a, float b) => float.Lerp(a, b, random.NextSingle());

    private static double After(float seconds) => Clock.Now + Math.Max(seconds, 0);

    private sealed class SoundLoop(SoundLoopSettings settings)
    {
        public SoundLoopSettings Settings => settings;
        public double NextPlayTime { get; set; }
        public int PlayCount { get; set; }
    }
}
