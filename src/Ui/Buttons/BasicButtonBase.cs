using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Whatever can be tapped: it shows the press, sounds, tells of the tap, and can pulse to be seen.</summary>
public abstract class BasicButtonBase
    : WidgetBase,
        IPointerClick,
        IPointerUp,
        IPointerDown,
        IPointerEnter,
        IPointerExit,
        IDescribed
{
    private const float PulseSeconds = 1;
    private const float PulsePause = 0.5f;

    /// <summary>A quick answer has switched a button on again by then, or taken it away.</summary>
    private const float GreyAfterTap = 0.3f;

    private Tween? _tapTween;
    private Sequence? _pulseSequence;
    private bool _isPressed;
    private bool _isLeft;
    private bool _isStateSet;
    private bool _isInTap;
    private bool _looksOn;

    [Set]
    public ButtonPurpose Purpose { get; set; }

    /// <summary>Carries the alpha; found or made where a template names none.</summary>
    [Set]
    public Group? CanvasGroup { get; set; }

    /// <summary>The next tap undoes the last one.</summary>
    [Set]
    public bool Toggles { get; set; }

    [Set]
    public Picture? PulseImage { get; set; }

    /// <summary>How many units a pulse grows by.</summary>
    [Set]
    public float PulseImageDistance { get; set; } = 30;

    [Set]
    public InteractableState InitialState { get; set; }

    /// <summary>Somebody else sets the first state.</summary>
    [Set]
    public bool DontInitializeInteractableState { get; set; }

    [Set]
    public bool AllowTapWhenDisabled { get; set; }

    [Set]
    public float DisabledAlpha { get; set; } = 0.5f;

    [Set]
    public float FadeDuration { get; set; } = 0.15f;

    [Set, RowId(typeof(ProtoSound))]
    public string[] SoundIds { get; set; } = ["buttonTap"];

    /// <summary>Binds with each tap; found on the same object where a template names none.</summary>
    [Set]
    public UIBinderBase? TouchTrackingBinder { get; set; }

    [Set]
    public Signal OnTap { get; set; } = new();

    [Set]
    public Signal OnDisabledTap { get; set; } = new();

    /// <summary>Shrinks while it is pressed.</summary>
    [Set]
    public bool UseTweening { get; set; }

    [Set, ShowWhenSibling(nameof(UseTweening))]
    public Vector3 PressedScale { get; set; } = new(0.9f);

    [Set, ShowWhenSibling(nameof(UseTweening))]
    public float ScaleDuration { get; set; } = 0.25f;

    /// <summary>What shrinks.</summary>
    [Set, ShowWhenSibling(nameof(UseTweening))]
    public Box? TargetTransform { get; set; }

    public InteractableState InteractableState { get; private set; }

    /// <summary>Taps don't count for a while, though it looks as always.</summary>
    public bool IsGuarded { get; set; }

    /// <summary>A finger on it would count.</summary>
    public bool IsReactive =>
        InteractableState == InteractableState.Interactable && !IsGuarded && Group.IsInteractable(Object);

    public string Describe() =>
        InteractableState == InteractableState.Interactable ? GetType().Name : $"{GetType().Name} (off)";

    public void SetInteractableState(bool isInteractable, bool forceUpdate)
    {
        _isStateSet = true;
        SetState(GetStateFromIsInteractable(isInteractable), forceUpdate);
    }

    public virtual void OnPointerDown(PointerEvent eventData)
    {
        if (!IsReactive)
            return;
        _isPressed = true;
        TransitionPress(isPressDown: true);
        ScaleTo(PressedScale, ScaleDuration);
        ShowLook();
    }

    public virtual void OnPointerUp(PointerEvent eventData)
    {
        if (!_isPressed)
            return;
        _isPressed = false;
        TransitionPress(isPressDown: false);
        ScaleTo(Vector3.One, ScaleDuration);
        ShowLook();
    }

    // It shows whether letting go here would count.
    public void OnPointerEnter(PointerEvent eventData) => ShowLeft(false);

    public void OnPointerExit(PointerEvent eventData) => ShowLeft(true);

    public virtual void OnPointerClick(PointerEvent eventData)
    {
        if (InteractableState == InteractableState.Disabled || IsGuarded || !Group.IsInteractable(Object))
            return;
        if (Toggles && eventData.IsSecondHalf)
            return;
        using var deed = Deed.Begin();
        if (InteractableState != InteractableState.Interactable)
        {
            OnDisabledTap.Raise();
            TouchTrackingBinder.OrNull()?.ForceBind();
            return;
        }
        foreach (var id in SoundIds)
            ModelRoot?.Find<ISoundSystem>()?.OnAudioEvent(id);
        _isInTap = true;
        try
        {
            OnTap.Raise();
            Object.Get<UIFunctionBinder>()?.ForceBind();
            TouchTrackingBinder.OrNull()?.ForceBind();
            foreach (var binder in Object.GetAll<UIPointerEventBinder>())
                binder.Click();
        }
        finally
        {
            _isInTap = false;
        }
    }

    /// <param name="pulseCount">Below 0, it pulses until it is stopped.</param>
    public void StartPulseAnimation(int pulseCount)
    {
        if (InteractableState != InteractableState.Interactable || PulseImage.OrNull() is not { Box: { } box } image)
            return;
        // Nothing calls for a tap that doesn't count yet.
        if (Object.Get<Costly>() is { Readiness: < 1 and var readiness })
        {
            StopPulseAnimation(enablePulseImage: false);
            _pulseSequence = new Sequence().Gap(1 - readiness).Call(() => StartPulseAnimation(pulseCount)).On(this);
            return;
        }
        StopPulseAnimation(enablePulseImage: true);
        var size = box.Area.Size;
        var grown = new Vector3((size + new Vector2(PulseImageDistance)) / size, 1);
        _pulseSequence = new Sequence()
            .Append(box.ScaleTo(grown, PulseSeconds).From(Vector3.One).Ease(Ease.InOutCubic))
            .Join(image.FadeTo(0, PulseSeconds).From(1f).Ease(Ease.InOutCubic));
        if (pulseCount is < 0 or > 1)
            _pulseSequence.Gap(PulsePause);
        _pulseSequence.Loops(pulseCount).On(this);
    }

    public void StopPulseAnimation(bool enablePulseImage)
    {
        _pulseSequence?.Rewind();
        _pulseSequence?.Kill();
        _pulseSequence = null;
        PulseImage.OrNull()?.Object.Active = enablePulseImage;
    }

    protected InteractableState GetStateFromIsInteractable(bool isInteractable) =>
        isInteractable ? InteractableState.Interactable
        : AllowTapWhenDisabled ? InteractableState.InteractableDisabled
        : InteractableState.Disabled;

    /// <summary>Shows the press in the button's own way.</summary>
    protected virtual void TransitionPress(bool isPressDown) { }

    /// <summary>Only the last one moves the button.</summary>
    protected void PlayTapTween(Tween tween)
    {
        _tapTween?.Kill();
        _tapTween = tween.On(this);
    }

    protected override void OnCreated()
    {
        CanvasGroup ??= Object.GetOrAddComponent<Group>();
        TouchTrackingBinder ??= Object.Get<UITrackingBinder>();
        if (Purpose is ButtonPurpose.Pays or ButtonPurpose.Loses)
            Object.GetOrAddComponent<Costly>();
    }

    protected override void OnEnabled()
    {
        if (DontInitializeInteractableState)
            return;
        ScaleTo(Vector3.One, seconds: 0);
        SetState(InteractableState, forceUpdate: true);
    }

    protected override void OnStarted()
    {
        // A binder may have been faster.
        if (!DontInitializeInteractableState && !_isStateSet && InitialState != InteractableState.None)
            SetState(InitialState, forceUpdate: true);
    }

    protected override void OnDisabled()
    {
        StopPulseAnimation(enablePulseImage: false);
        _isPressed = false;
    }

    protected override void OnDestroyed() => _tapTween?.Kill();

    private void SetState(InteractableState state, bool forceUpdate)
    {
        if (!forceUpdate && state == InteractableState)
            return;
        InteractableState = state;
        var isInteractable = state == InteractableState.Interactable;
        if (!isInteractable)
            StopPulseAnimation(enablePulseImage: false);
        CanvasGroup.OrNull()?.Interactable = isInteractable || AllowTapWhenDisabled;
        if (_isInTap && !isInteractable)
            Tweens.Call(GreyAfterTap, ShowState).On(this);
        else
            ShowState();
    }

    private void ShowState()
    {
        _looksOn = InteractableState == InteractableState.Interactable;
        _tapTween?.Kill(complete: true);
        CanvasGroup.OrNull()?.Alpha = _looksOn ? 1 : DisabledAlpha;
        ShowLook();
    }

    private void ShowLook()
    {
        foreach (var look in Object.GetAll<IButtonLook>())
            look.Show(_looksOn, _isPressed && !_isLeft);
    }

    private void ShowLeft(bool isLeft)
    {
        _isLeft = isLeft;
        if (_isPressed)
            ShowLook();
    }

    private void ScaleTo(Vector3 scale, float seconds)
    {
        if (!UseTweening)
            return;
        if (TargetTransform.OrNull() is not { } target)
            Log<BasicButtonBase>.Error("Button {0} is missing target transform!", GameHelper.TraceSource(Object));
        else if (seconds == 0)
            Place.LocalScale = scale;
        else
            PlayTapTween(target.ScaleTo(scale, seconds));
    }
}
