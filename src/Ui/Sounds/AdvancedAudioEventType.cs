/*
 * Names the requests that AdvancedAudioEventSettings carries; explicit numbers survive reordering.
 */
namespace Lexaloo.Ui;

public enum AdvancedAudioEventType
{
    StopLoopingSound = 0,
    QueueSound = 1,
    StartTriggerSoundLoop = 2,
    StopTriggerSoundLoop = 3,
    ChangeMixerSnapshot = 4,
}
