using System.Numerics;

namespace Lightbox;

/// <summary>
/// One finger's way from press to release, and who is told of it. Each kind of event goes to the nearest object at or
/// above the hit one that handles that kind.
/// </summary>
internal sealed class Finger(PointerSystem system, int number)
{
    private const float DoubleClickSeconds = 0.3f;

    // On a screen of 160 dots per inch.
    private const float DragThreshold = 10;

    private readonly PointerEvent _event = new() { Finger = number };
    private readonly List<SceneObject> _entered = [];
    private SceneObject? _lastClicked;
    private SceneObject? _lastTold;
    private double _lastClick = double.NegativeInfinity;
    private bool _isDown;

    // The first finger plays the mouse, but is lifted.
    private bool _isTouch;

    public int Number => number;

    /// <summary>A mouse is always somewhere, a finger only while it is down.</summary>
    public bool IsPresent => _isDown || number == 0 && !_isTouch;

    public bool IsDown => _isDown;
    public bool IsDragging => _isDown && _event is { Dragging: true, Dragged: not null };
    public Vector2 Position => _event.Position;

    /// <summary>None once it is lifted or drags something else.</summary>
    public SceneObject? Pressed => _isDown ? _event.Pressed : null;

    /// <param name="factor">Of the way that a hand which means to rest may go.</param>
    public static bool AreNear(Vector2 one, Vector2 other, float factor = 1) =>
        Vector2.Distance(one, other) < factor * DragThreshold * Display.Dpi / 160;

    /// <summary>Who would be told of a click there.</summary>
    public static SceneObject? TakerOfClicks(Hit? hit) => Nearest<IPointerClick>(hit);

    public void Take(PointerInput input)
    {
        _event.Delta = input.Position - _event.Position;
        _event.Position = input.Position;
        _event.Wheel = input.Wheel;
        _isTouch = _event.IsTouch = input.IsTouch;
        Look();
        switch (input.Action)
        {
            case PointerAction.Press when system.IsDeaf:
                system.Clicks.Miss();
                break;
            case PointerAction.Press when !_isDown:
                Press();
                break;
            case PointerAction.Move when _isDown:
                Drag();
                break;
            case PointerAction.Release or PointerAction.Cancel when _isDown:
                Release(isClick: input.Action == PointerAction.Release);
                break;
            case PointerAction.Wheel:
                var scrolled = Nearest<IScrolled>() ?? FindOnlyList();
                system.Clicks.Scroll(scrolled);
                Tell<IScrolled>(scrolled, static (handler, e) => handler.OnScroll(e));
                break;
        }
    }

    /// <summary>Finds anew what lies below it.</summary>
    public void Look()
    {
        _event.Hit = system.FindHit(_event);
        Hover(_event.Hit?.Object);
    }

    private void Press()
    {
        _isDown = true;
        var time = system.Time.RealNow;
        var isQuick = time - _event.PressTime < DoubleClickSeconds;
        _event.PressTime = time;
        _event.PressPosition = _event.Position;
        _event.PressCamera = _event.Hit?.By.Camera;
        _event.Delta = Vector2.Zero;
        _event.Dragging = _event.IsCanceled = false;

        system.Selection.TakePress(_event.Hit?.Object);
        var clicked = Nearest<IPointerClick>();
        if (system.Clicks.Take(clicked, _event.Position, isKey: number == Touches.OfKeys) || clicked is null)
        {
            _event.ClickCount = isQuick && clicked is not null && clicked == _lastClicked ? _event.ClickCount + 1 : 1;
            _event.Clicked = _lastClicked = clicked;
            _event.IsSecondHalf = clicked == _lastTold && time - _lastClick < Touches.Pause;
            _event.Pressed = Nearest<IPointerDown>() ?? clicked;
            Tell<IPointerDown>(_event.Pressed, static (handler, e) => handler.OnPointerDown(e));
        }
        _event.Dragged = Nearest<IDrag>();
        Tell<IPotentialDrag>(_event.Dragged, static (handler, e) => handler.OnInitializePotentialDrag(e));
    }

    private void Drag()
    {
        if (_event.Dragged is not { } dragged || _event.Delta == Vector2.Zero)
            return;
        if (!_event.Dragging)
        {
            if (AreNear(_event.Position, _event.PressPosition))
                return;
            _event.Dragging = true;
            dragged = _event.Dragged = TakerOf(dragged);
            Tell<IBeginDrag>(dragged, static (handler, e) => handler.OnBeginDrag(e));
        }
        // A list that scrolls takes the press away from the button on it.
        if (_event.Clicked != dragged)
            _event.Clicked = null;
        if (_event.Pressed is { } pressed && pressed != dragged)
        {
            _event.Pressed = null;
            Tell<IPointerUp>(pressed, static (handler, e) => handler.OnPointerUp(e));
        }
        // An unsteady click moves a list a little, too.
        if (!AreNear(_event.Position, _event.PressPosition, 4))
            system.Clicks.Scroll(dragged);
        Tell<IDrag>(dragged, static (handler, e) => handler.OnDrag(e));
    }

    // Some leave a drag to what lies above them, if that takes drags.
    private SceneObject TakerOf(SceneObject dragged)
    {
        while (dragged.Get<IDragPasser>()?.PassesOn(_event) == true && Nearest<IDrag>(dragged.Parent) is { } above)
        {
            dragged = above;
            Tell<IPotentialDrag>(dragged, static (handler, e) => handler.OnInitializePotentialDrag(e));
        }
        return dragged;
    }

    private void Release(bool isClick)
    {
        _isDown = false;
        _event.IsCanceled = !isClick;
        Tell<IPointerUp>(_event.Pressed, static (handler, e) => handler.OnPointerUp(e));
        var clicked = _event.Clicked;
        if (
            isClick
            && (clicked is null ? !_event.Dragging : clicked == Nearest<IPointerClick>() || HasSlidAway(clicked))
        )
        {
            system.Clicks.End(clicked ?? _event.Pressed);
            system.Time.LastTap = system.Time.RealNow;
            // Who goes on clicking means it after all.
            if (!_event.IsSecondHalf)
                (_lastTold, _lastClick) = (clicked, system.Time.RealNow);
            Tell<IPointerClick>(clicked, static (handler, e) => handler.OnPointerClick(e));
        }
        else if (isClick && !_event.Dragging)
            system.Clicks.Miss();
        if (_event.Dragging)
        {
            if (_event.Dragged.IsAlive())
                system.Clicks.EndDrag(_event.Dragged, _event.Position);
            Tell<IEndDrag>(_event.Dragged, static (handler, e) => handler.OnEndDrag(e));
        }
        _event.Dragging = false;
        _event.Pressed = _event.Dragged = _event.Clicked = null;
        if (!IsPresent)
            Hover(null);
    }

    /// <summary>The finger has rested, and still means what it went down on. What has come over that is another matter.</summary>
    private bool HasSlidAway(SceneObject? clicked) =>
        clicked.IsAlive()
        && clicked.IsActive
        && !Group.IsDeaf(clicked)
        && AreNear(_event.Position, _event.PressPosition)
        && !StageTouch.IsOfAnotherPage(_event.Hit, clicked);

    // Enter and exit are told to all objects from the hit one up to the root.
    private void Hover(SceneObject? hit)
    {
        for (var i = 0; i < _entered.Count; i++)
        {
            var left = _entered[i];
            if (left.IsAlive() && left.Holds(hit))
                continue;
            _entered.RemoveAt(i--);
            Tell<IPointerExit>(left, static (handler, e) => handler.OnPointerExit(e));
        }
        for (var at = hit; at is not null; at = at.Parent)
        {
            if (_entered.Contains(at) || at.Get<IPointerEnter>() is null && at.Get<IPointerExit>() is null)
                continue;
            _entered.Add(at);
            Tell<IPointerEnter>(at, static (handler, e) => handler.OnPointerEnter(e));
        }
    }

    private SceneObject? Nearest<T>()
        where T : class => Nearest<T>(_event.Hit);

    /// <summary>A wheel beside the one list of a page means that.</summary>
    private SceneObject? FindOnlyList()
    {
        if (_event.Hit?.Object.OrNull() is not { } hit || Group.IsDeaf(hit) || hit.Above<Canvas>() is not { } canvas)
            return null;
        SceneObject? only = null;
        foreach (var list in canvas.Root.Object.Below<IScrolled>().OfType<Component>())
        {
            if (!list.IsOn || list.Object == only || Nearest<IScrolled>(list.Object.Parent) is not null)
                continue;
            if (only is not null)
                return null;
            only = list.Object;
        }
        return only;
    }

    private static SceneObject? Nearest<T>(Hit? hit)
        where T : class => hit?.Object.OrNull() is { } item && !Group.IsDeaf(item) ? Nearest<T>(item) : null;

    private static SceneObject? Nearest<T>(SceneObject? from)
        where T : class
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is T && component.IsOn)
                    return at;
            }
        }
        return null;
    }

    private void Tell<T>(SceneObject? target, Action<T, PointerEvent> call)
        where T : class
    {
        if (!target.IsAlive())
            return;
        using var handlers = new Borrowed<Component>();
        handlers.List.AddRange(target.Components);
        foreach (var component in handlers.List)
        {
            if (component is not T handler || !component.IsOn)
                continue;
            try
            {
                call(handler, _event);
            }
            catch (Exception error)
            {
                HostLog.Exception(error, component);
            }
        }
    }
}
