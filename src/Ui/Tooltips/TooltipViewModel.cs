using System.Numerics;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A bubble that explains something on the screen, and may show with a hand where to tap.</summary>
public partial class TooltipViewModel : ViewModelBase
{
    public enum Transition
    {
        NoAnimation,
        TooltipScalingAnimation,
        TooltipFadingAnimation,
        TooltipFadingAndScalingAnimation,
    }

    private enum Phase
    {
        Gone,
        Coming,
        There,
        Going,
    }

    private const float SmallScale = 0.5f;

    private FunctionalTooltipSettings _functional = new();
    private CosmeticTooltipSettings _cosmetic = new();
    private LocalizationTooltipSettings _texts = new();
    private Tween? _tween;
    private Tween? _autoDismiss;
    private Phase _phase;

    [Set, RequireField]
    public Group? CanvasGroup { get; set; }

    [Set]
    public Transition TweenInAnimation { get; set; } = Transition.TooltipScalingAnimation;

    [Set]
    public float TweenInDurationSeconds { get; set; } = 0.5f;

    [Set]
    public Ease TweenInEase { get; set; }

    [Set]
    public Transition TweenOutAnimation { get; set; } = Transition.TooltipScalingAnimation;

    [Set]
    public float TweenOutDurationSeconds { get; set; } = 0.2f;

    [Set]
    public Ease TweenOutEase { get; set; }

    /// <summary>The template has a button that is always there.</summary>
    [Set]
    public bool HasBuiltInCta { get; set; }

    /// <summary>It is there, and neither coming nor gone.</summary>
    public bool IsEnabled => _phase == Phase.There;

    /// <summary>Whether it still appears.</summary>
    public bool IsComing => _phase == Phase.Coming;

    /// <summary>The finger that has closed it is still down. What it lifts from doesn't ask for the hint anew.</summary>
    public bool IsBeingTappedAway { get; internal set; }

    /// <summary>What lies behind it is dimmed, and waits.</summary>
    public bool HasVeil { get; private set; }

    /// <summary>It lies below a dialog, and whatever the player does there isn't about it.</summary>
    public bool IsCovered => ModelRoot.Find<DialogManager>()?.DialogStack.IsCovered(Object) == true;

    public string Source => _functional.TooltipSourceViewModel;
    public bool DismissOnTapOutside => _functional.DismissOnTapOutside;

    public TooltipVerticalPosition VerticalPosition => _cosmetic.VerticalPosition;
    public Vector2 SpawnOffset => _cosmetic.SpawnOffset;
    public Sprite? IconImage => _cosmetic.IconImage;
    public bool HasIcon => IconImage is not null;
    public bool HasNewFeatureBadge => _cosmetic.HasNewFeatureBadge;
    public bool HasCta => _cosmetic.CtaMethod is not null;

    public string LocPackageTitle => _texts.Title.Package;
    public string LocKeyTitle => _texts.Title.Key;
    public bool HasTitle => LocKeyTitle != "";
    public string LocPackageDescription => _texts.Description.Package;
    public string LocKeyDescription => _texts.Description.Key;
    public bool HasDescription => LocKeyDescription != "";
    public string LocPackageCta => _texts.CtaText.Package;
    public string LocKeyCta => _texts.CtaText.Key;
    public IReadOnlyDictionary<string, object?> DescReplacements => _texts.Replacements ?? EmptyReplacements;

    private static IReadOnlyDictionary<string, object?> EmptyReplacements { get; } = new Dictionary<string, object?>();

    public void SetViewProperties(
        FunctionalTooltipSettings functional,
        CosmeticTooltipSettings cosmetic,
        LocalizationTooltipSettings texts
    )
    {
        (_functional, _cosmetic, _texts) = (functional, cosmetic, texts);
        // Without a button, taps go through to what lies below.
        CanvasGroup!.BlocksTouches = HasCta || HasBuiltInCta;
        NotifyProperties();
    }

    public void StartShowAnimation(BlockerVariant blocker)
    {
        _phase = Phase.Coming;
        HasVeil = blocker == BlockerVariant.Dark;
        NotifyPropertyChanged(nameof(HasVeil));
        GameEventBus.Instance.Dispatch(new TooltipShowStartEvent(this, blocker));
        ShowAnimationLogic();
    }

    /// <summary>Does nothing when it isn't there.</summary>
    public void StartHideAnimation()
    {
        if (!IsOn)
            return;
        // A hint that still comes is there first.
        if (IsComing)
            _tween?.Kill(complete: true);
        if (!IsEnabled)
            return;
        _phase = Phase.Going;
        _autoDismiss?.Kill();
        GameEventBus.Instance.Dispatch(new TooltipDismissEvent(this));
        HideAnimationLogic();
    }

    /// <summary>What it is about has gone, and nobody wants to see it leave.</summary>
    public void HideAtOnce()
    {
        StartHideAnimation();
        _tween?.Kill(complete: true);
    }

    /// <summary>Whether a touch is for its button, or for what it is about.</summary>
    public bool IsMeant(Vector2 touch)
    {
        var camera = Object.Above<Canvas>()?.Root.Camera;
        return CanvasGroup!.BlocksTouches && Box!.Contains(touch, camera)
            || _functional.HighlightItem.OrNull()?.Object.Box?.Contains(touch, camera) == true;
    }

    public void OnCTAPressed() => _cosmetic.CtaMethod?.Invoke();

    protected virtual void NotifyProperties()
    {
        NotifyPropertyChanged(nameof(HasTitle));
        NotifyPropertyChanged(nameof(LocKeyTitle));
        NotifyPropertyChanged(nameof(HasDescription));
        NotifyPropertyChanged(nameof(LocKeyDescription));
        NotifyPropertyChanged(nameof(HasNewFeatureBadge));
        NotifyPropertyChanged(nameof(HasIcon));
        NotifyPropertyChanged(nameof(IconImage));
        NotifyPropertyChanged(nameof(HasCta));
        NotifyPropertyChanged(nameof(LocKeyCta));
        NotifyPropertyChanged(nameof(VerticalPosition));
    }

    protected virtual void ShowAnimationLogic()
    {
        CanvasGroup!.Alpha = 1;
        Place.LocalScale = Vector3.One;
        _tween = Animate(TweenInAnimation, tweenIn: true, TweenInDurationSeconds, TweenInEase);
        Finish(ShowAnimationComplete);
    }

    protected virtual void HideAnimationLogic()
    {
        StopHand();
        _tween = Animate(TweenOutAnimation, tweenIn: false, TweenOutDurationSeconds, TweenOutEase);
        Finish(HideAnimationComplete);
    }

    // When its place is switched off it is over, and doesn't come back with it.
    protected override void OnDisabled()
    {
        _tween?.Kill();
        _autoDismiss?.Kill();
        StopHand();
        Object.Active = false;
        TellHidden();
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        _tween?.Kill();
        TellHidden();
        base.OnDestroyed();
    }

    private void Finish(Action whenComplete)
    {
        if (_tween is null)
            whenComplete();
        else
            _tween.WhenComplete(whenComplete);
    }

    private Tween? Animate(Transition transition, bool tweenIn, float seconds, Ease ease) =>
        transition switch
        {
            Transition.TooltipScalingAnimation => DialogTweens.GetStandardTooltipTween(Place, tweenIn, seconds, ease),
            Transition.TooltipFadingAnimation => DialogTweens.GetOpacityTween(CanvasGroup!, tweenIn, seconds, ease),
            Transition.TooltipFadingAndScalingAnimation => new Sequence()
                .Join(DialogTweens.GetScaleTween(Place, tweenIn, seconds, SmallScale, tweenIn ? Ease.OutBack : ease))
                .Join(DialogTweens.GetOpacityTween(CanvasGroup!, tweenIn, seconds, Ease.InOutCubic)),
            _ => null,
        };

    private void ShowAnimationComplete()
    {
        _phase = Phase.There;
        GameEventBus.Instance.Dispatch(new TooltipShowEndEvent(this));
        if (_cosmetic.ShowPointer)
            PlayHand();
        if (_functional.AutoDismissSeconds is { } seconds)
            _autoDismiss = Tweens.Call(seconds, StartHideAnimation);
    }

    private void HideAnimationComplete()
    {
        Object.Active = false;
        TellHidden();
        if (_functional.DestroyTooltipOnHide)
            Object.Destroy();
    }

    private void TellHidden()
    {
        if (_phase == Phase.Gone)
            return;
        var wasGoing = _phase == Phase.Going;
        _phase = Phase.Gone;
        _functional.HighlightItem.OrNull()?.Object.Get<ComponentHighlight>()?.Destroy();
        // At the end of the game nobody is there to hear it.
        if (ModelRoot is null)
            return;
        GameEventBus.Instance.Dispatch(new TooltipHideEndEvent(this));
        // What has begun to go was dismissed, also if its place is switched off meanwhile.
        if (wasGoing)
            _functional.HideCallback?.Invoke();
    }
}
