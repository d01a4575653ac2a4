namespace Lightbox;

/// <summary>Something that the player works with. Pressed, its face sinks; where it doesn't react, it fades.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IDescribed
{
    private const float PressSeconds = 0.06f;

    private ValueTween? _sinking;
    private float? _top;

    /// <summary>Groups above have their say too.</summary>
    [Set]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>The part that sinks.</summary>
    [Set]
    public Box? Face { get; set; }

    /// <summary>How deep, in units.</summary>
    [Set]
    public float Sink { get; set; } = 3;

    /// <summary>Of the group on the same object, if there is one, while this doesn't react.</summary>
    [Set]
    public float DisabledAlpha { get; set; } = 0.5f;

    /// <summary>Nothing counts for a while, though it looks as always.</summary>
    public bool IsGuarded { get; set; }

    /// <summary>Reacts to the player now.</summary>
    public bool IsReactive => Interactable && !IsGuarded && IsOn && Group.IsInteractable(Object);

    protected bool IsPressed { get; private set; }

    public virtual string Describe() => Interactable ? GetType().Name : $"{GetType().Name} (off)";

    public virtual void OnPointerDown(PointerEvent e) => Press(IsReactive);

    public virtual void OnPointerUp(PointerEvent e) => Press(false);

    protected override void OnEnabled() => ShowState();

    protected override void OnDisabled()
    {
        Press(false);
        _sinking?.Complete();
    }

    // Nobody presses the copy.
    internal override void GoOnLike(Component other, Cloner cloner)
    {
        var from = (Control)other;
        if ((from.IsPressed || from._sinking is { IsActive: true }) && Face.IsAlive() && Face != from.Face)
            Face.AnchoredPosition = Face.AnchoredPosition with { Y = from._top!.Value };
    }

    protected void Press(bool pressed)
    {
        if (IsPressed == pressed)
            return;
        IsPressed = pressed;
        if (!Face.IsAlive())
            return;
        _top ??= Face.AnchoredPosition.Y;
        _sinking?.Kill();
        _sinking = Face.SlideTo(Axis.Y, _top.Value - (pressed ? Sink : 0), PressSeconds);
    }

    private void ShowState()
    {
        if (Object?.Get<Group>() is { } group)
            group.Alpha = Interactable ? 1 : DisabledAlpha;
    }
}
