using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Drops in from above the screen, and leaves the same way.</summary>
public sealed class InlineNotificationDialogTweenController : DialogTweenController
{
    /// <summary>Whoever was about to touch what it comes over still hits that, until its button takes a press.</summary>
    private const float SecondsToSee = 0.7f;

    private Box _canvas = null!;
    private Group _group = null!;
    private Tween? _sight;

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

    /// <summary>It stands lower, and on its way would cross all that lies above.</summary>
    public bool Fades { get; set; }

    /// <summary>From where it stands, which may be on its way in.</summary>
    public override void StartHideAnimation()
    {
        var (place, alpha) = (Place.LocalPosition, _group.Alpha);
        End();
        (Place.LocalPosition, _group.Alpha) = (place, alpha);
        base.StartHideAnimation();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _canvas = Object.Above<Canvas>()!.Box!;
        _group = Object.GetOrAddComponent<Group>();
    }

    protected override Tween? Show()
    {
        _group.Alpha = 1;
        _group.BlocksTouches = false;
        _sight?.Kill();
        _sight = Tweens.Call(SecondsToSee, () => _group.BlocksTouches = true).On(this);
        if (!Fades)
            return Slide(tweenIn: true, SlideInDurationSeconds, SlideInEase);
        Place.LocalPosition = Place.LocalPosition with { Y = 0 };
        return _group.FadeTo(1, SlideInDurationSeconds).From(0);
    }

    protected override Tween? Hide() =>
        Fades
            ? _group.FadeTo(0, SlideOutDurationSeconds)
            : Slide(tweenIn: false, SlideOutDurationSeconds, SlideOutEase);

    private ValueTween Slide(bool tweenIn, float seconds, Ease ease) =>
        DialogTweens.GetInlineNotificationSlideFromTopDialogTween(Box!, _canvas, tweenIn, seconds, Amplitude, ease);
}
