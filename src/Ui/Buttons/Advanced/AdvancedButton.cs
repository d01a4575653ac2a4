/*
 * Turns pointer events into signals and into moves between four states. Unless the button is
 * disabled, these events lead to TransitionToState, which finishes the running fade, raises the
 * state signals, sets CurrentState and lets Fade build a new sequence. NextStateImage fades in
 * over ActiveStateImage, which takes over its sprite when the sequence completes. _isDragging
 * decides which release signal is raised, and _isHovered which state follows a release. Hold
 * repeats OnHeld until a release, an exit or the switching off of the component stops it.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// A button with a look for each of four states, which fade into each other. It tells when it is pressed, held and let
/// go, and passes drags on to a list around it.
/// </summary>
public sealed class AdvancedButton
    : Component,
        IPointerDown,
        IPointerUp,
        IPointerEnter,
        IPointerExit,
        IPotentialDrag,
        IBeginDrag,
        IDrag,
        IEndDrag,
        IDescribed
{
    public enum State
    {
        Default,
        Highlighted,
        Pressed,
        Disabled,
    }

    private readonly ScrollRectEventForwarder _eventForwarder = new();
    private Sequence? _transition;
    private Routine? _holding;
    private bool _isDragging;
    private bool _isHovered;

    [Set]
    public bool PassVerticalDrag { get; set; } = true;

    [Set]
    public bool PassHorizontalDrag { get; set; } = true;

    /// <summary>It always looks the same.</summary>
    [Set]
    public bool DisableTransition { get; set; }

    /// <summary>Seconds.</summary>
    [Set]
    public float StateTransitionDuration { get; set; } = 0.15f;

    /// <summary>
    /// Governs OnPressed alone; releases are told without it.
    /// </summary>
    [Set]
    public bool EnablePress { get; set; }

    [Set]
    public bool EnableHoldPress { get; set; }

    /// <summary>Seconds until a held press begins to repeat.</summary>
    [Set, ShowWhenSibling(nameof(EnableHoldPress))]
    public float HoldPressDelay { get; set; } = 0.25f;

    /// <summary>Seconds between the repeats.</summary>
    [Set, ShowWhenSibling(nameof(EnableHoldPress))]
    public float HoldPressRate { get; set; } = 0.15f;

    /// <summary>What grows and shrinks.</summary>
    [Set]
    public Box? Container { get; set; }

    [Set, RequireField]
    public Picture? ActiveStateImage { get; set; }

    /// <summary>Lies over the other one, and appears in its place.</summary>
    [Set, RequireField]
    public Picture? NextStateImage { get; set; }

    [Set]
    public Picture[] ContentIcons { get; set; } = [];

    [Set]
    public TextGraphic[] ContentText { get; set; } = [];

    [Set]
    public Picture[] Decals { get; set; } = [];

    /// <summary>
    /// Its Image also serves the states that have none of their own.
    /// </summary>
    [Set]
    public AdvancedButtonState DefaultState { get; set; } = new();

    [Set]
    public AdvancedButtonState HighlightedState { get; set; } = new();

    [Set]
    public AdvancedButtonState PressedState { get; set; } = new();

    [Set]
    public AdvancedButtonState DisabledState { get; set; } = new();

    [Set]
    public Signal OnReleased { get; set; } = new();

    [Set]
    public Signal OnReleasedDisabled { get; set; } = new();

    [Set]
    public Signal OnPressed { get; set; } = new();

    [Set]
    public Signal OnHeld { get; set; } = new();

    /// <summary>After a drag.</summary>
    [Set]
    public Signal OnReleasedOutside { get; set; } = new();

    /// <summary>
    /// Doesn't change while DisableTransition is set, since transitions then end before they reach
    /// it.
    /// </summary>
    public State CurrentState { get; private set; }

    public bool IsDisabled
    {
        get;
        set
        {
            if (field == value)
                return;
            // Set first, because ResetButtonState and TransitionToState both read it.
            field = value;
            ResetButtonState();
        }
    }

    /// <summary>Taps don't count for a while, though it looks as always.</summary>
    public bool IsGuarded { get; set; }

    private bool PassesDrags => PassVerticalDrag || PassHorizontalDrag;

    public string Describe() => $"{nameof(AdvancedButton)} ({CurrentState})";

    public AdvancedButtonState GetState(State state) =>
        state switch
        {
            State.Highlighted => HighlightedState,
            State.Pressed => PressedState,
            State.Disabled => DisabledState,
            _ => DefaultState,
        };

    public void ResetButtonState() => TransitionToState(IsDisabled ? State.Disabled : State.Default, withTween: false);

    public void TransitionToState(State state, bool withTween)
    {
        // Ends the running fade now, so that its last step has put its sprite into
        // ActiveStateImage before Fade compares with it.
        _transition?.Complete();
        if (DisableTransition)
            return;
        if (ActiveStateImage is null || NextStateImage is null)
        {
            Log<AdvancedButton>.Error("{0} has no active and next state objects set", Name);
            return;
        }
        var (from, to) = (GetState(CurrentState), GetState(state));
        // The new state is entered before the old one is left, and both are told even if they are
        // the same. A listener that sets IsDisabled runs a whole transition to Disabled inside
        // this call, which the check below keeps from being overwritten.
        to.OnStateEnter.Raise();
        from.OnStateExit.Raise();
        // Whoever heard of it may have switched the button off.
        if (IsDisabled && state != State.Disabled)
            return;
        CurrentState = state;
        _transition = new Sequence().On(this);
        Fade(to);
        // Without a tween the same fade is built and completed at once, so both ways end in the
        // same look.
        if (!withTween)
            _transition.Complete();
    }

    public void OnPointerEnter(PointerEvent eventData) => Hover(true);

    public void OnPointerExit(PointerEvent eventData)
    {
        // The repeats don't resume when the pointer comes back, as only a press starts Hold.
        StopRoutine(_holding);
        Hover(false);
    }

    public void OnPointerDown(PointerEvent eventData)
    {
        if (IsDisabled || IsGuarded)
            return;
        if (EnablePress)
            OnPressed.Raise();
        // Checked after the signal, because a listener of OnPressed may have hidden the button.
        if (EnableHoldPress && Object.IsActive)
            _holding = StartRoutine(Hold());
        TransitionToState(State.Pressed, withTween: true);
    }

    public void OnPointerUp(PointerEvent eventData)
    {
        StopRoutine(_holding);
        if (IsDisabled)
        {
            if (!_isDragging)
                OnReleasedDisabled.Raise();
            return;
        }
        // A drag makes it a release outside, wherever the pointer is. This relies on the release
        // coming before OnEndDrag clears the flag.
        if (!IsGuarded)
            (_isDragging ? OnReleasedOutside : OnReleased).Raise();
        // Asked again, since a listener of the release may have disabled the button.
        if (!IsDisabled)
            TransitionToState(_isHovered ? State.Highlighted : State.Default, withTween: true);
    }

    public void OnInitializePotentialDrag(PointerEvent eventData)
    {
        if (PassesDrags)
            _eventForwarder.TryForwardInitializePotentialDrag(eventData);
    }

    public void OnBeginDrag(PointerEvent eventData)
    {
        // Kept even if no drag is passed on, as the release signals depend on it.
        _isDragging = true;
        if (PassesDrags)
            _eventForwarder.TryForwardBeginDrag(eventData);
    }

    public void OnDrag(PointerEvent eventData) => _eventForwarder.TryForwardDrag(eventData);

    public void OnEndDrag(PointerEvent eventData)
    {
        _isDragging = false;
        _eventForwarder.TryForwardEndDrag(eventData);
    }

    protected override void OnCreated()
    {
        ResetButtonState();
        // Equal settings give All; with both off, PassesDrags holds back the start of a drag. The
        // mode is fixed here, so later changes of the two settings don't alter it.
        _eventForwarder.Initialize(
            Object,
            PassVerticalDrag == PassHorizontalDrag ? ScrollForwardingMode.All
                : PassHorizontalDrag ? ScrollForwardingMode.Horizontal
                : ScrollForwardingMode.Vertical
        );
    }

    /// <summary>
    /// Comes when the component goes off, not for IsDisabled. A release or an end of the drag can't
    /// be counted on afterwards, so routine, fade and flag are settled here.
    /// </summary>
    protected override void OnDisabled()
    {
        StopRoutine(_holding);
        _transition?.Complete();
        _isDragging = false;
    }

    private void Hover(bool isHovered)
    {
        _isHovered = isHovered;
        if (!IsDisabled)
            TransitionToState(isHovered ? State.Highlighted : State.Default, withTween: true);
    }

    /// <summary>
    /// The first signal comes after both waits: with 0.25 and 0.15 at about 0.40 seconds, then at
    /// 0.55 and 0.70. It doesn't end by itself.
    /// </summary>
    private IEnumerator<object?> Hold()
    {
        yield return Wait.Seconds(HoldPressDelay);
        while (true)
        {
            yield return Wait.Seconds(HoldPressRate);
            (_isDragging ? OnReleasedOutside : OnHeld).Raise();
        }
    }

    // All at the same time, and only what is another way now.
    private void Fade(AdvancedButtonState to)
    {
        if (Container is { } container && container.LocalScale != to.Scale)
            Add(container.ScaleTo(to.Scale, StateTransitionDuration), to);
        foreach (var icon in ContentIcons)
            Paint(icon, to.IconColor, to);
        foreach (var decal in Decals)
            Paint(decal, to.DecalColor, to);
        foreach (var text in ContentText)
            Paint(text, to.TextColor, to);

        var (active, next, sprite) = (ActiveStateImage!, NextStateImage!, to.Image ?? DefaultState.Image);
        // With the same sprite there is nothing to cross over, so only the colour moves and the
        // overlay isn't needed.
        if (active.Sprite == sprite)
        {
            Paint(active, to.Color, to);
            return;
        }
        next.Sprite = sprite;
        // Starts invisible, then fades to the alpha of the state's colour, brought from 0 to 255
        // into 0 to 1: 255 gives 1, and 51 gives 0.2.
        next.Color = to.Color with { A = 0 };
        next.Enabled = true;
        Add(next.FadeTo(to.Color.A / 255f, StateTransitionDuration), to);
        Add(active.FadeTo(0, StateTransitionDuration), to);
        // The lower picture takes the final look, so the overlay can go off and is free for the
        // next fade.
        _transition!.WhenComplete(() =>
        {
            (active.Sprite, active.Color) = (sprite, to.Color);
            next.Enabled = false;
        });
    }

    /// <summary>
    /// Missing or destroyed graphics are passed over, and one that has the colour already gets no
    /// tween.
    /// </summary>
    private void Paint(Graphic? graphic, Color color, AdvancedButtonState to)
    {
        if (graphic.IsAlive() && graphic.Color != color)
            Add(graphic.ColorTo(color, StateTransitionDuration), to);
    }

    /// <summary>
    /// Each tween is put in at 0, so they run side by side and not one after the other.
    /// </summary>
    private void Add(Tween tween, AdvancedButtonState to) => _transition!.Insert(0, tween.Ease(to.Easing));
}
