using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Brings a dialog in from the right.</summary>
public sealed class SecondaryDialogTweenController : DialogTweenController
{
    [Set, RequireField]
    public Box? Panel { get; set; }

    [Set]
    public float SlideInDurationSeconds { get; set; } = 0.25f;

    [Set]
    public Ease SlideInEase { get; set; }

    [Set]
    public float SlideOutDurationSeconds { get; set; } = 0.25f;

    [Set]
    public Ease SlideOutEase { get; set; }

    protected override bool CanBeLeftOut => true;

    protected override Tween? Show() => Slide(tweenIn: true, SlideInDurationSeconds, SlideInEase);

    protected override Tween? Hide() => Slide(tweenIn: false, SlideOutDurationSeconds, SlideOutEase);

    private ValueTween Slide(bool tweenIn, float seconds, Ease ease) =>
        DialogTweens.GetSlideFromRightTween(Panel!, tweenIn, seconds, ease);
}
