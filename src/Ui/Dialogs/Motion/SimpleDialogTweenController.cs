using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves the panel that it lies on, as the template says.</summary>
public sealed class SimpleDialogTweenController : DialogTweenController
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

    protected override bool CanBeLeftOut => true;

    protected override Tween? Show()
    {
        if (Dialog!.TemplateData is { InventoryHUDBarType: not App.InventoryBarType.None and var bar })
            GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(bar));
        return Move(ShowAnimation, tweenIn: true, TweenInSeconds, FadeInSeconds, ShowEase);
    }

    protected override Tween? Hide()
    {
        GameEventBus.Instance.Dispatch(HideInventoryHUDEvent.Instance);
        var hide = new Sequence().Join(Move(HideAnimation, tweenIn: false, TweenOutSeconds, FadeOutSeconds, HideEase));
        foreach (var part in Object.Below<ATUXDialogHideHandler>())
            if (part.Enabled)
                hide.Insert(0, part.GetSequence());
        return hide;
    }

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
            Transition.GameBoardSlideFromRightAnimation when tweenIn => DialogTweens.GetGameBoardSlideFromRightTween(
                Box!,
                CanvasGroup!,
                seconds,
                ease
            ),
            _ => DialogTweens.GetScaleTween(Place, tweenIn, seconds, MinimumScale, ease),
        };
}
