namespace Lightbox;

/// <summary>A control whose knob the player moves along the box above the knob.</summary>
public abstract class TrackControl : Control, IDrag
{
    // From the knob's beginning to the finger, as a share of the track.
    private float _grip;

    [Set]
    public SlideDirection Direction
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    /// <summary>Its anchors follow the value.</summary>
    [Set]
    public Box? Knob { get; set; }

    [Set]
    public Signal<float> Changed { get; set; } = new();

    /// <summary>How much of its way the knob has gone, from 0 to 1.</summary>
    protected abstract float Share { get; set; }

    /// <summary>How much of the track the knob covers.</summary>
    protected virtual float KnobShare => 0;

    private int Axis => Direction < SlideDirection.BottomToTop ? 0 : 1;
    private bool IsReversed => Direction is SlideDirection.RightToLeft or SlideDirection.TopToBottom;
    private Box? Track => Knob.IsAlive() ? Knob.Object.Parent?.Box : Box;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsReactive || Track is not { } track)
            return;
        // The knob follows the finger from the first pixel on.
        e.Dragging = true;
        var beginning = Share * (1 - KnobShare);
        var place = PlaceOf(e, track);
        var half = (Knob.OrNull()?.Area.Size[Axis] ?? 0) / track.Area.Size[Axis] / 2;
        var isOnKnob = MathF.Abs(place - beginning - KnobShare / 2) <= half;
        _grip = isOnKnob ? place - beginning : KnobShare / 2;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsPressed && IsReactive && KnobShare < 1 && Track is { } track)
            Share = Math.Clamp((PlaceOf(e, track) - _grip) / (1 - KnobShare), 0, 1);
    }

    protected override void OnCreated() => Show();

    /// <summary>Brings what is seen in line with the value.</summary>
    protected virtual void Show()
    {
        var beginning = Share * (1 - KnobShare);
        Stretch(Knob, beginning, beginning + KnobShare);
    }

    /// <summary>Lets a part reach from one share of the track to another.</summary>
    protected void Stretch(Box? part, float from, float to)
    {
        if (!part.IsAlive())
            return;
        if (IsReversed)
            (from, to) = (1 - to, 1 - from);
        var (min, max) = (part.AnchorMin, part.AnchorMax);
        (min[Axis], max[Axis]) = (from, to);
        (part.AnchorMin, part.AnchorMax) = (min, max);
    }

    /// <summary>Settings are made before it lives, and show with its first moment.</summary>
    private protected void Follow()
    {
        if (IsAwake)
            Show();
    }

    private float PlaceOf(PointerEvent e, Box track)
    {
        if (!track.TryLocalPoint(e.Position, e.PressCamera, out var point))
            return 0;
        var share = (point[Axis] - track.Area.Corner[Axis]) / track.Area.Size[Axis];
        return IsReversed ? 1 - share : share;
    }
}
