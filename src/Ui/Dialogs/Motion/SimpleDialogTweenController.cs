using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves the panel that it lies on, as the template says.</summary>
public sealed class SimpleDialogTweenController : Component, IDialogTweenController
{
    public enum Transition
    {
        DialogScalingAnimation,
        DialogFadeAndScalingAnimation,
        DialogSlideFromTopAnimation,
        DialogSlideFromBottomAnimation,
        DialogFadingAnimation,
        DialogSlideFromRightAnimation,
        GameBoardSlideFromRightAnimation,
    }

    private const float MinimumScale = 0.5f;

    private DialogSimple _dialog = null!;
    private Tween? _tween;

    /// <summary>What fades, where something does.</summary>
    [Set]
    public Group? CanvasGroup { get; set; }

    [Set]
    public Transition ShowAnimation { get; set; }

    [Set]
    public Ease ShowEase { get; set; }

    [Set]
    public Transition HideAnimation { get; set; }

    [Set]
    public Ease HideEase { get; set; }

    [Set]
    public float TweenInSeconds { get; set; } = 0.4f;

    [Set]
    public float TweenOutSeconds { get; set; } = 0.3f;

    [Set]
    public float FadeInSeconds { get; set; } = 0.4f;

    [Set]
    public float FadeOutSeconds { get; set; } = 0.3f;

    public void StartShowAnimation()
    {
        _tween?.Kill(complete: true);
        if (_dialog.TemplateData is { InventoryHUDBarType: not App.InventoryBarType.None and var bar })
            GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(bar));
        _tween = Move(ShowAnimation, tweenIn: true, TweenInSeconds, FadeInSeconds, ShowEase)
            .WhenComplete(ShowAnimationComplete);
    }

    public void ShowAnimationComplete() => _dialog.OnStartShowAnimationComplete();

    public void StartHideAnimation()
    {
        _tween?.Kill(complete: true);
        GameEventBus.Instance.Dispatch(HideInventoryHUDEvent.Instance);
        _tween = Move(HideAnimation, tweenIn: false, TweenOutSeconds, FadeOutSeconds, HideEase)
            .WhenComplete(HideAnimationComplete);
    }

    public void HideAnimationComplete() => _dialog.HideAnimationComplete();

    protected override void OnCreated() => _dialog = Object.Above<DialogSimple>()!;

    private Tween Move(Transition transition, bool tweenIn, float seconds, float fadeSeconds, Ease ease) =>
        transition switch
        {
            Transition.DialogFadeAndScalingAnimation => new Sequence()
                .Join(DialogTweens.GetScaleTween(Place, tweenIn, seconds, MinimumScale, ease))
                .Join(DialogTweens.GetOpacityTween(CanvasGroup!, tweenIn, fadeSeconds, ease)),
            Transition.DialogSlideFromTopAnimation => DialogTweens.GetSlideUpDownTween(
                Box!,
                tweenIn,
                upDirection: false,
                seconds,
                ease
            ),
            Transition.DialogSlideFromBottomAnimation => DialogTweens.GetSlideUpDownTween(
                Box!,
                tweenIn,
                upDirection: true,
                seconds,
                ease
            ),
            Transition.DialogFadingAnimation => DialogTweens.GetOpacityTween(CanvasGroup!, tweenIn, seconds, ease),
            Transition.DialogSlideFromRightAnimation => DialogTweens.GetSlideFromRightTween(
                Box!,
                tweenIn,
                seconds,
                ease
            ),
            Transition.GameBoardSlideFromRightAnimation when tweenIn => SlideBoardIn(seconds, ease),
            _ => DialogTweens.GetScaleTween(Place, tweenIn, seconds, MinimumScale, ease),
        };

    // Unseen until everything on it is in its place.
    private Sequence SlideBoardIn(float seconds, Ease ease)
    {
        CanvasGroup!.Alpha = 0;
        return new Sequence()
            .Insert(0.2f, DialogTweens.GetSlideFromRightTween(Box!, tweenIn: true, seconds, ease))
            .Insert(0.1f, CanvasGroup.FadeTo(1, 0));
    }
}
