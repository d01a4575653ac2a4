using System.Numerics;

namespace Lightbox;

/// <summary>
/// Turns what the host tells of fingers, mouse and wheel into calls of the handlers on the stage, early in the frame.
/// </summary>
internal sealed class PointerSystem
{
    /// <summary>Components with a lower order step before the pointers are told.</summary>
    public const int Order = -900;

    private const int All = -1;

    private readonly Stage _stage;
    private readonly List<PointerInput> _inputs = [];
    private readonly List<Finger> _fingers = [];
    private readonly TouchList _touches;
    private readonly WheelPinch _pinch;
    private readonly List<Hit> _hits = [];
    private readonly HashSet<Type> _deafening = [];
    private int _changesSeen;

    public PointerSystem(Stage stage)
    {
        _stage = stage;
        _touches = new TouchList();
        _pinch = new WheelPinch(_touches);
        Clicks = new ClickSeries(this);
    }

    public List<Touch> Touches => _touches.All;
    public FrameTime Time => _stage.Time;
    public SelectionState Selection => _stage.Selection;
    public List<CanvasRaycaster> Raycasters { get; } = [];
    public List<Costly> Costly { get; } = [];

    /// <summary>Of all fingers. Keys have no place on the screen; which dialog they mean is up to whoever takes them.</summary>
    public ClickSeries Clicks { get; }

    /// <summary>Somebody wants all that the player presses to come to nothing.</summary>
    public bool IsDeaf => _deafening.Count > 0;

    /// <summary>There is something to do in the next frame even if nothing else happens.</summary>
    public bool IsBusy => _inputs.Count > 0 || _touches.All.Count > 0;

    /// <inheritdoc cref="Lightbox.Touches.Hold"/>
    public bool Hold(SceneObject item)
    {
        foreach (var finger in _fingers)
        {
            if (finger.Pressed is { } pressed && item.Holds(pressed))
                return true;
        }
        return false;
    }

    /// <summary>Whether somebody has a finger there, or has just lifted it, so that his next click may hit the area.</summary>
    public bool HasFingerNear(Area area)
    {
        var reach = new Vector2(Display.Dpi / 4);
        var around = new Area(area.Corner - reach, area.Size + 2 * reach);
        return _fingers.Exists(finger => around.Contains(finger.Position));
    }

    /// <inheritdoc cref="Lightbox.Touches.Ignore"/>
    public void Ignore(Type by, bool isIgnored)
    {
        if (isIgnored)
            _deafening.Add(by);
        else
            _deafening.Remove(by);
    }

    public void Add(PointerInput input) => _inputs.Add(input);

    /// <summary>Nobody will tell how the presses go on that are there now.</summary>
    public void CancelAll() => _inputs.Add(new(PointerAction.Cancel, default, All));

    /// <inheritdoc cref="Lightbox.Touches.CancelDrags"/>
    public bool CancelDrags()
    {
        if (!_fingers.Exists(static finger => finger.IsDragging))
            return false;
        CancelAll();
        return true;
    }

    public void Step()
    {
        var now = _stage.Time.RealNow;
        _touches.BeginFrame(now);
        _pinch.Step(now);
        // Things may have moved below a finger that rests.
        var isChanged = _changesSeen != _stage.Changes;
        _changesSeen = _stage.Changes;
        foreach (var finger in _fingers)
        {
            if (isChanged && finger.IsPresent && !HasInput(finger))
                finger.Look();
        }
        for (var i = 0; isChanged && i < Costly.Count; i++)
            Costly[i].Look();
        for (var i = 0; i < _inputs.Count; i++)
        {
            // Only the last of several moves counts; presses and releases stand for themselves.
            if (!IsFollowedByMove(i))
                Take(_inputs[i]);
        }
        _inputs.Clear();
    }

    /// <summary>The topmost thing at the event's position.</summary>
    /// <param name="except">An outermost canvas that doesn't count, with all that are in it.</param>
    public Hit? FindHit(PointerEvent e, Canvas? except = null)
    {
        _hits.Clear();
        // What they ask may switch some of them off.
        using var asked = new Borrowed<CanvasRaycaster>();
        asked.List.AddRange(Raycasters);
        foreach (var raycaster in asked.List)
        {
            if (except is not null && raycaster.Object.Above<Canvas>()?.Root == except)
                continue;
            try
            {
                raycaster.Raycast(e, _hits);
            }
            catch (Exception error)
            {
                HostLog.Exception(error, raycaster);
            }
        }
        Hit? top = null;
        foreach (var hit in _hits)
        {
            if (top is null || hit.Depth > top.Value.Depth)
                top = hit;
        }
        return top;
    }

    private bool HasInput(Finger finger)
    {
        foreach (var input in _inputs)
        {
            if (input.Finger == finger.Number)
                return true;
        }
        return false;
    }

    private bool IsFollowedByMove(int index)
    {
        var input = _inputs[index];
        if (input.Action != PointerAction.Move)
            return false;
        for (var i = index + 1; i < _inputs.Count; i++)
        {
            if (_inputs[i].Finger == input.Finger)
                return _inputs[i].Action == PointerAction.Move;
        }
        return false;
    }

    private Finger FingerFor(int number)
    {
        foreach (var known in _fingers)
        {
            if (known.Number == number)
                return known;
        }
        var finger = new Finger(this, number);
        _fingers.Add(finger);
        return finger;
    }

    private void Take(PointerInput input)
    {
        if (input.Finger == All)
        {
            foreach (var finger in _fingers.Where(static finger => finger.IsDown).ToArray())
                Take(input with { Finger = finger.Number, Position = finger.Position });
            return;
        }
        if (input.Pinch)
        {
            _pinch.Turn(input.Position, input.Wheel.Y, _stage.Time.RealNow);
            return;
        }
        _touches.Take(input);
        FingerFor(input.Finger).Take(input);
    }
}
