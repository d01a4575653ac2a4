using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades while it is pressed.</summary>
public sealed class BasicButton : BasicButtonBase
{
    [Set]
    public float PressedAlpha { get; set; } = 0.5f;

    protected override void TransitionPress(bool isPressDown)
    {
        if (CanvasGroup.OrNull() is { } group)
            PlayTapTween(group.FadeTo(isPressDown ? PressedAlpha : 1, FadeDuration));
    }
}
