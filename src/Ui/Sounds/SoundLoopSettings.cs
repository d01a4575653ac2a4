using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Sounds that a component has played once or again and again, one of them at a time.</summary>
public sealed record SoundLoopSettings
{
    public required Component SourceComponent { get; init; }
    public required string[] SoundIds { get; init; }
    public float PlayAfterDelay { get; init; }
    public bool RandomizeStartDelay { get; init; }
    public float MinStartDelay { get; init; }
    public float MaxStartDelay { get; init; } = 1;
    public bool FadeIn { get; init; }
    public float FadeInTime { get; init; } = 1;
    public bool FadeOut { get; init; }
    public float FadeOutTime { get; init; } = 1;
    public bool IsLooping { get; init; }

    /// <summary>Below 0 it has no end.</summary>
    public int LoopCount { get; init; } = -1;

    public float LoopingDelay { get; init; }
    public bool RandomizeLoopDelay { get; init; }
    public float MinLoopDelay { get; init; }
    public float MaxLoopDelay { get; init; } = 1;
}
