using System.Numerics;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Moves its contents along one axis with the finger and the wheel. It coasts after a drag and springs back beyond an
/// end. Drags across go to a list further up. While nothing moves it costs nothing.
/// </summary>
public sealed partial class LiteScrollRect : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScrolled
{
    public enum State
    {
        Idle,
        Dragging,
        SmoothDeceleration,
        SmoothDamping,

        /// <summary>Code moves the contents, and fingers don't count.</summary>
        Disabled,
    }

    private readonly ScrollRectEventForwarder _eventForwarder = new();
    private readonly Observable<bool> _isScrolling = new(false);
    private Graphic? _inputBlocker;
    private Vector2 _knownContentSize;
    private BoxWatch? _contentWatch;

    /// <summary>Its own place, where a template names no other.</summary>
    [Set, RequireField]
    public Box? Viewport
    {
        get => field ?? Box;
        set;
    }

    [Set, RequireField]
    public Box? Contents { get; set; }

    [Set]
    public ScrollAxis ScrollDirection { get; set; } = ScrollAxis.Vertical;

    /// <summary>What is left of the speed after a millisecond.</summary>
    [Set]
    public float Deceleration { get; set; } = 0.998f;

    /// <summary>About the seconds of the way back from beyond an end.</summary>
    [Set]
    public float Elasticity { get; set; } = 0.18f;

    [Set]
    public float DragSensitivity { get; set; } = 1;

    [Set]
    public float ScrollSensitivity { get; set; } = 1;

    /// <summary>How many movements the speed of a release is made of.</summary>
    [Set]
    public int Smoothing { get; set; } = 4;

    /// <summary>Room that may show beyond the ends.</summary>
    [Set]
    public Edges Padding { get; set; }

    /// <summary>Nothing can be pulled beyond the ends.</summary>
    [Set]
    public bool IsClamped { get; set; }

    /// <summary>A touch that stops the contents taps nothing on them.</summary>
    [Set]
    public bool UseInputBlocker { get; set; } = true;

    /// <summary>Where the contents are, from 0 to 1 on each axis; upward is positive. Comes with each move.</summary>
    [Set]
    public Signal<Vector2> OnValueChanged { get; set; } = new();

    [Set]
    public Signal<PointerEvent> OnBeginDragged { get; set; } = new();

    [Set]
    public Signal<PointerEvent> OnEndDragged { get; set; } = new();

    /// <summary>The viewport or the contents have another size, and this wasn't the list's own doing.</summary>
    public event Action? OnRectChanged;

    /// <summary>The wheel is about to move the contents so far.</summary>
    public event Action<float>? OnWheelTurned;

    public State CurrentState { get; private set; }

    public IReadOnlyObservable<bool> IsScrolling => _isScrolling;

    /// <summary>0 for across, 1 for up.</summary>
    public int Axis => (int)ScrollDirection;

    /// <summary>How far the contents have moved: 0 at the start, growing downward and to the right.</summary>
    public float Offset
    {
        get =>
            Contents is null ? 0
            : Axis == 1 ? Contents.AnchoredPosition.Y
            : -Contents.AnchoredPosition.X;
        set
        {
            if (Contents.OrNull() is not { } contents || value == Offset)
                return;
            var position = contents.AnchoredPosition;
            position[Axis] = Axis == 1 ? value : -value;
            contents.AnchoredPosition = position;
        }
    }

    public float ViewportSize => Viewport?.Area.Size[Axis] ?? 0;

    public float ContentSize => Contents?.Area.Size[Axis] ?? 0;

    /// <summary>1 at the top, 0 at the end; 0 for a list that runs across.</summary>
    public float VerticalNormalizedPosition
    {
        get => Axis == 1 && Range > 0 ? 1 - Offset / Range : 0;
        set
        {
            if (Axis == 1)
                MoveTo((1 - Math.Clamp(value, 0, 1)) * Range);
        }
    }

    /// <summary>0 at the start, 1 at the end; 0 for a list that runs down.</summary>
    public float HorizontalNormalizedPosition
    {
        get => Axis == 0 && Range > 0 ? Offset / Range : 0;
        set
        {
            if (Axis == 0)
                MoveTo(Math.Clamp(value, 0, 1) * Range);
        }
    }

    /// <summary>The offsets at which the contents may rest.</summary>
    private (float Min, float Max) Bounds
    {
        get
        {
            var (before, after) = Axis == 1 ? (Padding.Top, Padding.Bottom) : (Padding.Left, Padding.Right);
            var min = -_reservedOverscrollSpace - before;
            return (min, Math.Max(min, ContentSize - ViewportSize + after));
        }
    }

    private float Range => Bounds.Max - Bounds.Min;

    public bool IsUndersized() => ContentSize <= ViewportSize;

    public bool IsScrollingDisabled() => IsUndersized() || CurrentState == State.Disabled;

    /// <summary>Gives the contents another length, which is the list's own doing.</summary>
    public void SetContentSize(float size)
    {
        if (Contents.OrNull() is not { } contents)
            return;
        contents.SetSize(Axis, size);
        _knownContentSize = contents.Area.Size;
        _contentWatch?.TellAgain();
    }

    /// <summary>Goes there at once, and tells of it.</summary>
    public void MoveTo(float offset)
    {
        Offset = offset;
        TellMoved();
    }

    public void ResetTopPosition()
    {
        if (Axis == 0)
        {
            Log<LiteScrollRect>.Warn("Attempting to reset the vertical axis on a horizontal scroll rect.");
            return;
        }
        Stop();
        MoveTo(Padding.Top);
    }

    protected override void OnCreated()
    {
        if (Viewport is null || Contents is null)
            return;
        // Offsets count from the upper left corner, whatever a template says.
        var edge = Axis == 1 ? 1 : 0;
        Contents.Pivot = With(Contents.Pivot, edge);
        (Contents.AnchorMin, Contents.AnchorMax) = (With(Contents.AnchorMin, edge), With(Contents.AnchorMax, edge));
        if (Contents.Object.Get<Graphic>() is null)
            Contents.Object.Add<NonDrawingGraphic>();
        Watch(Viewport);
        _contentWatch = Watch(Contents);
        if (UseInputBlocker)
            AddInputBlocker();
        _eventForwarder.Initialize(Object, Axis == 1 ? ScrollForwardingMode.Horizontal : ScrollForwardingMode.Vertical);
    }

    protected override void OnEnabled()
    {
        Selection.Changed += ShowSelected;
        TriggerDamping();
    }

    protected override void OnDisabled()
    {
        Selection.Changed -= ShowSelected;
        Stop();
    }

    private Vector2 With(Vector2 vector, float value)
    {
        vector[Axis] = value;
        return vector;
    }

    private BoxWatch Watch(Box box)
    {
        var watch = BoxWatch.Of(box);
        watch.SizeChanged += () => HearSizeChanged(box);
        return watch;
    }

    private void HearSizeChanged(Box box)
    {
        if (!this.IsAlive())
            return;
        if (box == Viewport || box.Area.Size != _knownContentSize)
        {
            _knownContentSize = Contents!.Area.Size;
            OnRectChanged?.Invoke();
        }
        TriggerDamping();
    }

    private void AddInputBlocker()
    {
        var blocker = new SceneObject("Input Blocker", Viewport!.Object);
        (blocker.Box!.AnchorMin, blocker.Box.AnchorMax, blocker.Box.SizeDelta) = (Vector2.Zero, Vector2.One, default);
        _inputBlocker = blocker.Add<NonDrawingGraphic>();
        _inputBlocker.Touchable = false;
    }

    // Keys lead to fields that are out of sight.
    private void ShowSelected()
    {
        if (
            Selection.Object is not { Box: { } field }
            || Contents.OrNull()?.Object.Holds(field.Object) != true
            || IsScrollingDisabled()
        )
            return;
        var seen = Viewport!.Area;
        var place = Viewport.ToLocal(field.ToWorld(new(field.Area.Center, 0))).AsVector2()[Axis];
        var reach = field.Area.Size[Axis] / 2;
        if (place - reach >= seen.Corner[Axis] && place + reach <= seen.Corner[Axis] + seen.Size[Axis])
            return;
        var way = place - seen.Center[Axis];
        var (min, max) = Bounds;
        Stop();
        MoveTo(Math.Clamp(Offset + (Axis == 1 ? -way : way), min, max));
    }

    private void TellMoved() => OnValueChanged.Raise(new(HorizontalNormalizedPosition, VerticalNormalizedPosition));
}
