/*
 * Handles the requests that go beyond playing or stopping one sound: queueing behind another,
 * letting a loop run out, starting or stopping component loops, and blending snapshots.
 * OnAdvancedAudioEvent checks the settings and passes them on. Queued sounds are kept in
 * _queuedSounds under the id they wait for; UpdateQueue looks each frame for one that has ended,
 * and PlayNext starts the first in line and moves the rest behind it.
 */
using System.Collections;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;
using static Lexaloo.Ui.AdvancedAudioEventType;

namespace Lexaloo.Ui;

/// <summary>Sounds that wait for others to end, loops that run out, and the mixer's snapshots.</summary>
public sealed partial class SoundSystem
{
    /// <summary>
    /// The key is the sound waited for, the value what follows it in order. With B and C queued
    /// behind A, B starts when A ends, and C is then filed under B.
    /// </summary>
    private readonly Dictionary<string, Queue<(string SoundId, float DelaySeconds)>> _queuedSounds = [];

    public void OnAdvancedAudioEvent(AdvancedAudioEventSettings settings)
    {
        // The order matters: the cases with missing values come first, so the later ones can rely
        // on their ids and names not being empty. Stopping trigger loops has no such check,
        // because null settings there mean all loops.
        switch (settings)
        {
            case { EventType: QueueSound, QueueAfterSoundId: "" }:
                Log<SoundSystem>.Error("Must pass a valid queue after sound id through Advanced Audio Settings");
                break;
            case { EventType: StopLoopingSound or QueueSound, SoundId: "" }:
            case { EventType: StartTriggerSoundLoop, SoundLoopSettings: null }:
                Log<SoundSystem>.Error("Must pass a valid sound id through Advanced Audio Settings");
                break;
            case { EventType: AdvancedAudioEventType.ChangeMixerSnapshot, SnapshotName: "" }:
                Log<SoundSystem>.Error("Must pass a valid snapshot name through Advanced Audio Settings");
                break;
            case { EventType: StopLoopingSound }:
                RunOut(settings.SoundId, settings.FadeTime);
                break;
            case { EventType: QueueSound }:
                Queue(settings.QueueAfterSoundId, settings.SoundId, settings.DelayTime);
                break;
            case { EventType: StartTriggerSoundLoop }:
                StartLoop(settings.SoundLoopSettings!);
                break;
            case { EventType: StopTriggerSoundLoop }:
                StopLoops(settings.SoundLoopSettings);
                break;
            case { EventType: AdvancedAudioEventType.ChangeMixerSnapshot }:
                ChangeMixerSnapshot(settings.SnapshotName, settings.FadeTime);
                break;
            default:
                Log<SoundSystem>.Error("Unknown event type {0} sent to Advanced Audio Handler!", settings.EventType);
                break;
        }
    }

    public void ChangeMixerSnapshot(string snapshotName, float timeToReach)
    {
        // Without a mixer the result is null, not false, so nothing is logged here; only a
        // snapshot the mixer doesn't find is an error.
        if (_mixer?.BlendTo(snapshotName, timeToReach) == false)
            Log<SoundSystem>.Error("Could not find audio snapshot {0}", snapshotName);
    }

    private void RunOut(string soundId, float fadeOutTime)
    {
        if (database.Get(soundId) is { } data)
            GroupOf(data.GroupType)?.RunOut(soundId, fadeOutTime);
        else
            Log<SoundSystem>.Warn("Could not find sound data for {0}", soundId);
    }

    private void Queue(string afterSoundId, string soundId, float delaySeconds)
    {
        // With nothing to wait for it plays at once, and the delay is left out, as it counts from
        // the end of the other sound.
        if (!IsSoundEventPlaying(afterSoundId))
        {
            PlaySoundEvent(soundId);
            return;
        }
        if (!_queuedSounds.TryGetValue(afterSoundId, out var queue))
            _queuedSounds[afterSoundId] = queue = [];
        queue.Enqueue((soundId, delaySeconds));
    }

    // One a frame. Those behind it wait for its end in turn.
    private void UpdateQueue()
    {
        foreach (var (id, queue) in _queuedSounds)
        {
            var data = database.Get(id)!;
            // Music passes its fade-out time, so that what follows can begin while the piece is
            // still fading; the other groups pass 0.
            var offset = data.GroupType == SoundGroupType.Music ? data.MusicFadeoutTime : 0;
            if (!_groups[data.GroupType].IsSoundEventFinishedOrAlmost(id, offset))
                continue;
            // Removing inside the loop is fine only because the method returns right after it. The
            // queue lives on in the routine.
            _queuedSounds.Remove(id);
            _host!.StartRoutine(PlayNext(queue));
            return;
        }
    }

    private IEnumerator PlayNext(Queue<(string SoundId, float DelaySeconds)> queue)
    {
        var (soundId, delaySeconds) = queue.Dequeue();
        if (delaySeconds > 0)
            yield return Wait.Seconds(delaySeconds);
        // Play first, file the rest afterwards: starting music clears the queues behind music, and
        // an entry made before would go with them.
        PlaySoundEvent(soundId);
        if (queue.Count == 0)
            yield break;
        // If others already wait for this sound, the rest lines up after them, so neither queue is
        // lost.
        if (_queuedSounds.TryGetValue(soundId, out var others))
        {
            foreach (var next in queue)
                others.Enqueue(next);
        }
        else
            _queuedSounds[soundId] = queue;
    }

    private void ClearQueuedMusic()
    {
        // Goes by the sound waited for, not by what waits: an effect queued behind music is
        // dropped too. The keys are copied because entries are removed on the way.
        foreach (var id in _queuedSounds.Keys.ToArray())
        {
            if (database.Get(id)!.GroupType == SoundGroupType.Music)
                _queuedSounds.Remove(id);
        }
    }
}
