using System.Numerics;

namespace Lightbox;

/// <summary>Lets the player move something larger behind a window, by finger, wheel or bars.</summary>
public class ScrollView : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScrolled, IMoving
{
    // Units a second, and units from where it belongs, within which it comes to rest.
    private const float Slow = 1;
    private const float Near = 0.25f;
    private const float Stretchiness = 0.55f;
    private const float SpeedMemory = 0.1f;

    private Action? _stopListening;
    private Vector2 _grip;
    private Vector2 _last;
    private Vector2 _velocity;
    private Vector2 _told = new(float.NaN);

    // The one that the content follows; others wait until it lets go.
    private int? _finger;

    [Set]
    public Box? Content
    {
        get;
        set => Follow(ref field, value);
    }

    /// <summary>Without one, the own box. Something has to clip the content to it.</summary>
    [Set]
    public Box? Window
    {
        get;
        set => Follow(ref field, value);
    }

    [Set]
    public bool Horizontal { get; set; } = true;

    [Set]
    public bool Vertical { get; set; } = true;

    [Set]
    public ScrollMovement Movement { get; set; }

    /// <summary>Seconds that the content takes to spring back.</summary>
    [Set]
    public float SpringSeconds { get; set; } = 0.1f;

    /// <summary>The content goes on when the finger lets go of it.</summary>
    [Set]
    public bool Inertia { get; set; } = true;

    /// <summary>The share of its speed that the content keeps for a second.</summary>
    [Set]
    public float Deceleration { get; set; } = 0.135f;

    [Set]
    public Scrollbar? HorizontalBar
    {
        get;
        set => Follow(ref field, value);
    }

    [Set]
    public Scrollbar? VerticalBar
    {
        get;
        set => Follow(ref field, value);
    }

    /// <summary>The content lies elsewhere; tells <see cref="Position"/>.</summary>
    [Set]
    public Signal<Vector2> Scrolled { get; set; } = new();

    /// <summary>Units a second.</summary>
    public Vector2 Velocity
    {
        get => _velocity;
        set
        {
            _velocity = value;
            GoOn();
        }
    }

    /// <summary>What is seen of the content: from 0, its left or lower end, to 1.</summary>
    public Vector2 Position
    {
        get
        {
            var hidden = HiddenSize;
            var place = View.Corner - ContentArea.Corner;
            return new(hidden.X > 0 ? place.X / hidden.X : 0, hidden.Y > 0 ? place.Y / hidden.Y : 0);
        }
        set => Move((Position - value) * Vector2.Max(HiddenSize, Vector2.Zero));
    }

    private Area View => (Window.OrNull() ?? Box)?.Area ?? default;
    private Vector2 HiddenSize => ContentArea.Size - View.Size;

    /// <summary>The content as the window sees it.</summary>
    private Area ContentArea
    {
        get
        {
            if (!Content.IsAlive())
                return View;
            Span<Vector3> corners = stackalloc Vector3[4];
            Content.Corners(corners);
            var window = Window.OrNull() ?? Place;
            var (a, b) = (window.ToLocal(corners[0]), window.ToLocal(corners[2]));
            var (lower, upper) = (Vector3.Min(a, b), Vector3.Max(a, b));
            return Area.Between(new(lower.X, lower.Y), new(upper.X, upper.Y));
        }
    }

    public void StopMovement() => _velocity = Vector2.Zero;

    public void OnInitializePotentialDrag(PointerEvent e)
    {
        if (_finger is null)
            StopMovement();
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (_finger is not null || !Content.IsAlive() || !TryPoint(e, out var point))
            return;
        _finger = e.Finger;
        _grip = _last = Content.AnchoredPosition;
        _grip -= point;
        GoOn();
    }

    public void OnDrag(PointerEvent e)
    {
        OnBeginDrag(e);
        if (_finger != e.Finger || !Content.IsAlive() || !TryPoint(e, out var point))
            return;
        var way = Allowed(_grip + point - Content.AnchoredPosition);
        var overhang = OverhangAfter(way);
        if (Movement != ScrollMovement.Free)
            way += overhang;
        if (Movement == ScrollMovement.Elastic)
            way -= new Vector2(Stretch(overhang.X, View.Width), Stretch(overhang.Y, View.Height));
        Move(way);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_finger == e.Finger)
            _finger = null;
    }

    public void OnScroll(PointerEvent e)
    {
        StopMovement();
        var way = -e.Wheel;
        // A list that only lies sideways takes the wheel too.
        if (Horizontal && !Vertical && MathF.Abs(way.X) < MathF.Abs(way.Y))
            way.X = -way.Y;
        way = Allowed(way);
        Move(Movement == ScrollMovement.Free ? way : way + OverhangAfter(way));
    }

    bool IMoving.Move()
    {
        if (!Content.IsAlive())
            return false;
        // Players scroll in a game that stands still too.
        if (_finger is not null)
            MeasureSpeed(Clock.RealDelta);
        var goesOn = _finger is not null || Coast(Clock.RealDelta);
        _last = Content.AnchoredPosition;
        ShowPosition();
        return goesOn;
    }

    protected override void OnEnabled() => Listen();

    protected override void OnDisabled()
    {
        StopListening();
        _finger = null;
        StopMovement();
    }

    private void Follow<T>(ref T field, T value)
    {
        StopListening();
        field = value;
        Listen();
    }

    private void Listen()
    {
        if (Object is null || !IsOn)
            return;
        Listen(Content);
        Listen(Window.OrNull() ?? Place);
        Listen(HorizontalBar, 0);
        Listen(VerticalBar, 1);
        GoOn();
    }

    private void Listen(Placement? place)
    {
        if (!place.IsAlive())
            return;
        place.Moved += GoOn;
        _stopListening += () => place.Moved -= GoOn;
    }

    private void Listen(Scrollbar? bar, int axis)
    {
        if (!bar.IsAlive())
            return;
        void Follow(float value)
        {
            var position = Position;
            position[axis] = value;
            StopMovement();
            Position = position;
        }
        bar.Changed.Raised += Follow;
        _stopListening += () => bar.Changed.Raised -= Follow;
    }

    private void StopListening()
    {
        _stopListening?.Invoke();
        _stopListening = null;
    }

    private void GoOn()
    {
        if (IsOn)
            Object.Stage!.Movers.Add(this);
    }

    private bool TryPoint(PointerEvent e, out Vector2 point) =>
        (Window.OrNull() ?? Box!).TryLocalPoint(e.Position, e.PressCamera, out point);

    private Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    private void Move(Vector2 way)
    {
        if (Content.IsAlive() && way != Vector2.Zero)
            Content.AnchoredPosition += way;
    }

    // The last frames count, so that a finger that came to rest before it let go throws nothing.
    private void MeasureSpeed(float seconds)
    {
        if (!Inertia || seconds <= 0)
            return;
        var speed = (Content!.AnchoredPosition - _last) / seconds;
        _velocity = Vector2.Lerp(_velocity, speed, Math.Min(seconds / SpeedMemory, 1));
    }

    /// <returns>False when the content rests.</returns>
    private bool Coast(float seconds)
    {
        var overhang = Movement == ScrollMovement.Elastic ? OverhangAfter(Vector2.Zero) : Vector2.Zero;
        var way = Vector2.Zero;
        var isMoving = false;
        for (var axis = 0; axis < 2; axis++)
        {
            var speed = _velocity[axis];
            if (overhang[axis] != 0)
            {
                way[axis] = Spring.Toward(overhang[axis], ref speed, SpringSeconds, seconds);
            }
            else
            {
                speed *= Inertia ? MathF.Pow(Deceleration, seconds) : 0;
                way[axis] = speed * seconds;
            }
            if (MathF.Abs(speed) < Slow && MathF.Abs(overhang[axis] - way[axis]) < Near)
                (speed, way[axis]) = (0, overhang[axis]);
            else
                isMoving = true;
            _velocity[axis] = speed;
        }
        if (Movement == ScrollMovement.Clamped)
            way += OverhangAfter(way);
        Move(way);
        return isMoving;
    }

    /// <summary>How far the content has to go back after a further move, so that no gap shows.</summary>
    private Vector2 OverhangAfter(Vector2 way)
    {
        var (view, content) = (View, ContentArea);
        // What is smaller than the window keeps its place in it, as its pivot says.
        var spare = Vector2.Max(view.Size - content.Size, Vector2.Zero);
        var pivot = Content.OrNull()?.Pivot ?? Vector2.Zero;
        var lower = view.Corner - (content.Corner + way - spare * pivot);
        var upper = lower + view.Size - content.Size - spare;
        var back = Vector2.Zero;
        for (var axis = 0; axis < 2; axis++)
        {
            back[axis] =
                lower[axis] < -0.001f ? lower[axis]
                : upper[axis] > 0.001f ? upper[axis]
                : 0;
        }
        return Allowed(back);
    }

    private static float Stretch(float overhang, float window) =>
        window <= 0 ? 0 : (1 - 1 / (MathF.Abs(overhang) * Stretchiness / window + 1)) * window * MathF.Sign(overhang);

    private void ShowPosition()
    {
        var (position, view, content) = (Position, View.Size, ContentArea.Size);
        HorizontalBar.OrNull()?.Take(position.X, view.X / Math.Max(content.X, view.X));
        VerticalBar.OrNull()?.Take(position.Y, view.Y / Math.Max(content.Y, view.Y));
        if (position == _told)
            return;
        var isFirst = float.IsNaN(_told.X);
        _told = position;
        if (!isFirst)
            Scrolled.Raise(position);
    }
}
