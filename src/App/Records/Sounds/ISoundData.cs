namespace Lexaloo.App;

/// <summary>A sound by its id: what is played, how loud, and what makes way for it.</summary>
public interface ISoundData
{
    string Id { get; }

    /// <summary>The addresses of its recordings, of which one is chosen.</summary>
    IReadOnlyList<string> SoundFiles { get; }

    bool Loop { get; }
    SoundGroupType GroupType { get; }

    /// <summary>In percent.</summary>
    int ThrowawayChance { get; }

    int Priority { get; }

    /// <summary>What music is turned down to meanwhile; without a number it isn't. The same goes for the two below.</summary>
    string? MusicDuckingVolume { get; }

    string? FanfareDuckingVolume { get; }
    string? FxDuckingVolume { get; }

    /// <summary>How many seconds the others take to come back.</summary>
    float RestoreTime { get; }

    /// <summary>How many seconds before the end they begin to.</summary>
    float RestoreOffset { get; }

    /// <summary>Whether it takes another's place when its group is full.</summary>
    bool OverrideExisting { get; }

    float MusicFadeoutTime { get; }
    bool Is3D { get; }

    /// <summary>0 for the limit that all have.</summary>
    int MaxSimultaneousVoices { get; }

    /// <summary>Whether a new one stays silent at the limit, instead of the oldest.</summary>
    bool KillNewestIfMaxReached { get; }

    string? MixerChannel { get; }
    float TimeToDuckingVolume { get; }
    float VolumeMin { get; }
    float VolumeMax { get; }
    float PitchMin { get; }
    float PitchMax { get; }
    bool MinimizeRepeat { get; }
    IReadOnlyList<string> Tags { get; }

    /// <summary>Sounds with this tag stop when it begins.</summary>
    string AbortTag { get; }

    float AbortFadeTimeSeconds { get; }
}
