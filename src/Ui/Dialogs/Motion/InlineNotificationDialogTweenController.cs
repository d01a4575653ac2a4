using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Drops in from above the screen, and leaves the same way.</summary>
public sealed class InlineNotificationDialogTweenController : DialogTweenController
{
    private Box _canvas = null!;

    [Set]
    public float SlideInDurationSeconds { get; set; } = 0.3f;

    [Set]
    public Ease SlideInEase { get; set; }

    [Set]
    public float SlideOutDurationSeconds { get; set; } = 0.3f;

    [Set]
    public Ease SlideOutEase { get; set; }

    [Set]
    public float Amplitude { get; set; } = Easing.DefaultOvershoot;

    protected override void OnCreated()
    {
        base.OnCreated();
        _canvas = Object.Above<Canvas>()!.Box!;
    }

    protected override Tween? Show() => Slide(tweenIn: true, SlideInDurationSeconds, SlideInEase);

    protected override Tween? Hide() => Slide(tweenIn: false, SlideOutDurationSeconds, SlideOutEase);

    private ValueTween Slide(bool tweenIn, float seconds, Ease ease) =>
        DialogTweens.GetInlineNotificationSlideFromTopDialogTween(Box!, _canvas, tweenIn, seconds, Amplitude, ease);
}
