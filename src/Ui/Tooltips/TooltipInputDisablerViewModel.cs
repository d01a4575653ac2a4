using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// The veil behind a hint, drawn by the same camera. A tap there closes the hint, if that wants it. A veil that nobody sees
/// then takes no touch from what lies behind.
/// </summary>
public sealed class TooltipInputDisablerViewModel
    : ViewModelBase,
        IStep,
        IEventSubscriber<TooltipShowStartEvent>,
        IEventSubscriber<TooltipDismissEvent>,
        IEventSubscriber<TooltipHideEndEvent>
{
    private const float SecondsToSee = 0.5f;

    private TooltipViewModel? _current;
    private TooltipViewModel? _tappedAway;
    private Tween? _fade;
    private Tween? _sight;
    private bool _isTouched;

    [Set, RequireField]
    public Canvas? Canvas { get; set; }

    [Set, RequireField]
    public Group? CanvasGroup { get; set; }

    [Set]
    public float TweenDuration { get; set; } = 0.3f;

    public BlockerVariant BlockerVariant { get; private set; } = BlockerVariant.None;

    private bool LetsTouchesThrough =>
        BlockerVariant == BlockerVariant.Transparent && _current is { DismissOnTapOutside: true };

    public void OnEvent(TooltipShowStartEvent eventData)
    {
        if (eventData.BlockerVariant == BlockerVariant.None)
            return;
        _current = eventData.Tooltip;
        // A quick click is over within the frame in which it opens the hint.
        _isTouched |= Touches.Count > 0;
        BlockerVariant = eventData.BlockerVariant;
        NotifyPropertyChanged(nameof(BlockerVariant));
        Canvas!.Camera = _current.Object.Above<Canvas>()?.Root.Camera;
        var veil = CanvasGroup!;
        _fade?.Kill();
        if (!veil.Object.Active)
            veil.Alpha = 0;
        veil.Object.Active = true;
        // Whoever taps sooner hasn't seen it, and means what lies there.
        veil.BlocksTouches = false;
        _sight?.Kill();
        _sight = Tweens.Call(SecondsToSee, () => veil.BlocksTouches = !LetsTouchesThrough).On(veil);
        _fade = veil.FadeTo(1, TweenDuration);
    }

    public void OnEvent(TooltipDismissEvent eventData) => Lift(eventData.Tooltip);

    public void OnEvent(TooltipHideEndEvent eventData) => Lift(eventData.Tooltip);

    public void HideTooltip()
    {
        if (_current is { DismissOnTapOutside: true })
            _current.StartHideAnimation();
    }

    // The touch that opened the hint doesn't count, nor does the second one of a double click.
    void IStep.Step()
    {
        var wasTouched = _isTouched;
        _isTouched = Touches.Count > 0;
        if (!_isTouched)
            MarkTappedAway(null);
        if (!_isTouched || wasTouched || !LetsTouchesThrough || !IsMeant(Touches.Get(0)))
            return;
        MarkTappedAway(_current);
        HideTooltip();
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<TooltipShowStartEvent>(this);
        Events.Add<TooltipDismissEvent>(this);
        Events.Add<TooltipHideEndEvent>(this);
        CanvasGroup!.Object.Active = false;
    }

    private bool IsMeant(Touch touch) =>
        touch.TapCount == 1 && !_current!.IsCovered && !_current.IsMeant(touch.Position);

    /// <summary>The touch that closes a hint still lies there.</summary>
    private void MarkTappedAway(TooltipViewModel? tooltip)
    {
        _tappedAway?.IsBeingTappedAway = false;
        _tappedAway = tooltip;
        _tappedAway?.IsBeingTappedAway = true;
    }

    private void Lift(TooltipViewModel tooltip)
    {
        if (tooltip != _current || CanvasGroup.OrNull() is not { } veil)
            return;
        _current = null;
        _fade?.Kill();
        _sight?.Kill();
        // Nobody waits for it to fade.
        veil.BlocksTouches = false;
        _fade = veil.FadeTo(0, TweenDuration).WhenComplete(() => veil.Object.Active = false);
    }
}
