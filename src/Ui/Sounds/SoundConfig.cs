using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What holds for all sounds.</summary>
public sealed class SoundConfig
{
    /// <summary>Each sound has one recording only.</summary>
    public bool UseReducedAudio { get; init; }

    /// <summary>For how many seconds components wait after they were enabled.</summary>
    public float DelayOnEnable { get; init; }

    /// <summary>How many copies of one sound are heard at once, unless it says so itself.</summary>
    public int MaxDuplicateSoundsPlaying { get; init; } = 2;

    /// <summary>How many sounds of a group are heard at once; 1 where nothing is said.</summary>
    public IReadOnlyDictionary<SoundGroupType, int> NumberOfAudioSources { get; init; } =
        new Dictionary<SoundGroupType, int>
        {
            [SoundGroupType.Music] = 3,
            [SoundGroupType.Fx] = 10,
            [SoundGroupType.Fanfare] = 2,
            [SoundGroupType.Vo] = 1,
        };
}
