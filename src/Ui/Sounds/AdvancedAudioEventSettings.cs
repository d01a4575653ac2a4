namespace Lexaloo.Ui;

/// <summary>What is asked of the sound system beyond playing and stopping a sound.</summary>
public sealed record AdvancedAudioEventSettings
{
    public required AdvancedAudioEventType EventType { get; init; }
    public string SoundId { get; init; } = "";
    public SoundLoopSettings? SoundLoopSettings { get; init; }
    public float FadeTime { get; init; }
    public float DelayTime { get; init; }
    public string QueueAfterSoundId { get; init; } = "";
    public string SnapshotName { get; init; } = "";
}
