using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What fingers, wheel and speed do to the contents. Speeds are units in a sixtieth of a second.</summary>
public sealed partial class LiteScrollRect
{
    private const float FrameSeconds = 1 / 60f;
    private const float MinVelocity = 0.05f;
    private const float ScrollDampingMultiplier = 3;

    // How much of a pull beyond an end is felt.
    private const float Stretch = 0.55f;

    // Units along the axis.
    private const float ShortestPull = 10;

    // A finger that has rested for so long lets go of a list that rests too.
    private const float SpeedMemory = 0.1f;

    private readonly Queue<(float Way, double Time)> _pulls = new();
    private readonly SlidingTap _tap = new();
    private Routine? _moving;
    private Vector2 _lastPointer;
    private float _velocity;
    private float _smoothTime;
    private float _reservedOverscrollSpace;
    private float _dragSensitivityBefore;
    private bool _isDragDisabled;
    private int? _finger;

    /// <summary>Units a frame along the axis.</summary>
    public float Velocity => _velocity;

    /// <summary>Ends whatever moves the contents. Code that moves them itself goes on.</summary>
    public void Stop()
    {
        if (CurrentState != State.Disabled)
            SetState(State.Idle);
    }

    public void BeginManualControl()
    {
        Stop();
        SetState(State.Disabled);
    }

    public void EndManualControl() => StartDampingIfNeeded();

    /// <returns>Whether the contents are beyond an end, and on their way back now.</returns>
    public bool StartDampingIfNeeded()
    {
        var (min, max) = Bounds;
        if (Offset >= min && Offset <= max)
        {
            SetState(State.Idle);
            return false;
        }
        SetState(State.SmoothDamping, Elasticity);
        return true;
    }

    /// <summary>The contents have changed. What moves them already finds their new ends by itself.</summary>
    public void TriggerDamping()
    {
        if (CurrentState == State.Idle)
            StartDampingIfNeeded();
    }

    /// <summary>Keeps room before the start, for instance for what turns while the list is refreshed.</summary>
    public void ReserveOverscrollSpace(float space) => _reservedOverscrollSpace = space;

    public void ReleaseOverscrollSpace()
    {
        _reservedOverscrollSpace = 0;
        StartDampingIfNeeded();
    }

    public void DisableDrag()
    {
        if (_isDragDisabled)
            return;
        (_isDragDisabled, _dragSensitivityBefore, DragSensitivity) = (true, DragSensitivity, 0);
    }

    public void EnableDrag()
    {
        if (!_isDragDisabled)
            return;
        (_isDragDisabled, DragSensitivity) = (false, _dragSensitivityBefore);
    }

    // A list that runs stops under the finger. A second finger changes nothing.
    public void OnInitializePotentialDrag(PointerEvent eventData)
    {
        _eventForwarder.TryForwardInitializePotentialDrag(eventData);
        if (CurrentState is not (State.Disabled or State.Dragging))
            Grip(eventData);
    }

    public void OnBeginDrag(PointerEvent eventData)
    {
        if (_eventForwarder.TryForwardBeginDrag(eventData) || CurrentState == State.Dragging)
            return;
        _tap.Begin(eventData);
        if (CurrentState == State.Disabled)
            return;
        // What lies on the contents may hand on no more than the drag.
        if (!Leads(eventData))
            Grip(eventData);
        SetState(State.Dragging);
        OnBeginDragged.Raise(eventData);
    }

    public void OnDrag(PointerEvent eventData)
    {
        if (_eventForwarder.TryForwardDrag(eventData) || !Leads(eventData))
            return;
        var way = ToCanvas(eventData.Position - eventData.PressPosition);
        var isPull = !IsScrollingDisabled() && MathF.Abs(way[Axis]) >= ShortestPull;
        if (!_tap.Goes(eventData, isMeant: isPull || way.Length() >= SlidingTap.LongestWay) && !IsScrollingDisabled())
            Pull(eventData);
    }

    public void OnEndDrag(PointerEvent eventData)
    {
        if (_eventForwarder.TryForwardEndDrag(eventData) || !Leads(eventData))
            return;
        _finger = null;
        if (IsScrollingDisabled())
        {
            Stop();
            return;
        }
        var velocity = _pulls.Sum(pull => Clock.RealNow - pull.Time > SpeedMemory ? 0 : pull.Way) / Smoothing;
        _pulls.Clear();
        if (!StartDampingIfNeeded())
        {
            _velocity = velocity;
            SetState(State.SmoothDeceleration);
        }
        OnEndDragged.Raise(eventData);
    }

    public void OnScroll(PointerEvent eventData)
    {
        if (_eventForwarder.TryForwardScroll(eventData) || IsScrollingDisabled())
            return;
        var wheel = eventData.Wheel * ScrollSensitivity;
        var (min, max) = Bounds;
        // Whoever has only one wheel turns it for lists that run across too, and two fingers never slide quite straight.
        var way = Axis == 1 || MathF.Abs(wheel.X) < MathF.Abs(wheel.Y) ? -wheel.Y : wheel.X;
        OnWheelTurned?.Invoke(way);
        MoveTo(Math.Clamp(Offset + way, Math.Min(min, Offset), Math.Max(max, Offset)));
        SetState(State.SmoothDamping, Elasticity * ScrollDampingMultiplier);
    }

    private void Grip(PointerEvent eventData)
    {
        Stop();
        _pulls.Clear();
        (_finger, _lastPointer) = (eventData.Finger, ToCanvas(eventData.Position) * DragSensitivity);
    }

    private bool Leads(PointerEvent eventData) => _finger == eventData.Finger;

    private void Pull(PointerEvent eventData)
    {
        var pointer = ToCanvas(eventData.Position) * DragSensitivity;
        var way = Axis == 1 ? pointer.Y - _lastPointer.Y : _lastPointer.X - pointer.X;
        _lastPointer = pointer;
        _pulls.Enqueue((way * FrameSeconds / Math.Max(Clock.RealDelta, FrameSeconds / 4), Clock.RealNow));
        if (_pulls.Count > Smoothing)
            _pulls.Dequeue();

        var (min, max) = Bounds;
        var target = Offset + way;
        if (target < min || target > max)
            target = IsClamped
                ? Offset
                : Offset + Resisted(way, overhang: MathF.Abs(Offset - Math.Clamp(Offset, min, max)));
        MoveTo(target);
    }

    // However often it is pulled, something of it stays in sight.
    private float Resisted(float way, float overhang)
    {
        var lost = ViewportSize * (1 - 1 / (MathF.Abs(way) * Stretch / ViewportSize + 1));
        return (way - MathF.Sign(way) * lost) * Math.Max(0, 1 - overhang / ViewportSize);
    }

    private Vector2 ToCanvas(Vector2 pixels) => pixels / (Object.Above<Canvas>()?.Root.Scale ?? 1);

    private void SetState(State state, float smoothTime = 0)
    {
        // What is hidden springs back once it shows again.
        if (!Object.IsActive && state is State.SmoothDeceleration or State.SmoothDamping)
            state = State.Idle;
        (CurrentState, _smoothTime) = (state, smoothTime);
        if (state is State.SmoothDeceleration or State.SmoothDamping)
        {
            if (state == State.SmoothDamping)
                _velocity = 0;
            SetScrolling(true);
            if (_moving is null or { IsOver: true })
                _moving = StartRoutine(Move());
            return;
        }
        _velocity = 0;
        StopRoutine(_moving);
        _moving = null;
        SetScrolling(false);
    }

    private IEnumerator<object?> Move()
    {
        yield return Wait.Frame;
        while (CurrentState is State.SmoothDeceleration or State.SmoothDamping)
        {
            if (CurrentState == State.SmoothDeceleration)
                Coast();
            else
                SpringBack();
            yield return Wait.Frame;
        }
    }

    private void Coast()
    {
        _velocity *= MathF.Pow(Deceleration, Clock.Delta * 1000);
        var target = Offset + _velocity * Clock.Delta / FrameSeconds;
        var (min, max) = Bounds;
        if (IsClamped)
            target = Math.Clamp(target, min, max);
        MoveTo(target);
        // What heard of it may have taken over.
        if (CurrentState != State.SmoothDeceleration)
            return;
        if (target < min || target > max)
            SetState(State.SmoothDamping, Elasticity);
        else if (MathF.Abs(_velocity) < MinVelocity)
            SetState(State.Idle);
    }

    private void SpringBack()
    {
        var (min, max) = Bounds;
        var distance = Math.Clamp(Offset, min, max) - Offset;
        var speed = _velocity / FrameSeconds;
        var way = Spring.Toward(distance, ref speed, _smoothTime, Clock.Delta);
        _velocity = speed * FrameSeconds;
        var isThere = MathF.Abs(distance) < MinVelocity;
        MoveTo(Offset + (isThere ? distance : way));
        if (isThere && CurrentState == State.SmoothDamping)
            SetState(State.Idle);
    }

    private void SetScrolling(bool isScrolling)
    {
        _inputBlocker.OrNull()?.Touchable = isScrolling;
        _isScrolling.Value = isScrolling;
    }
}
