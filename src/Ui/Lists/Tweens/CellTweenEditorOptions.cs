using Lightbox;

namespace Lexaloo.Ui;

public sealed class CellTweenEditorOptions
{
    [Set]
    public CellTweenTransition Transition { get; set; }

    /// <summary>Without one, the object that this belongs to.</summary>
    [Set]
    public Box? Target { get; set; }

    [Set]
    public Ease Ease { get; set; } = Ease.OutQuad;

    [Set]
    public float EaseOvershootOrAmplitude { get; set; } = Easing.DefaultOvershoot;

    [Set]
    public float EasePeriod { get; set; }

    /// <summary>Seconds of each movement.</summary>
    [Set]
    public float Duration { get; set; } = 1;

    /// <summary>What fades; without one, the group on the target.</summary>
    [Set]
    public Group? CanvasGroup { get; set; }
}
