using Lightbox;

namespace Lexaloo.Ui;

/// <summary>How a list goes to one of its entries.</summary>
public sealed class ScrollToParams
{
    public const float DefaultScrollDuration = 0.7f;

    /// <summary>Where it comes to rest: from 0, the start of what is seen, to 1.</summary>
    [Set]
    public float ViewPosition { get; set; } = 0.5f;

    /// <summary>Seconds; 0 jumps.</summary>
    [Set]
    public float Duration { get; set; } = DefaultScrollDuration;

    [Set]
    public Ease Ease { get; set; } = Ease.OutCubic;
}
