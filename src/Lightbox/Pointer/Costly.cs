using System.Numerics;

namespace Lightbox;

/// <summary>
/// A click on its object may cost what doesn't come back, and nobody means what he has hardly seen: it counts once the
/// object has shown in its place for a second, with no page over it. The next one counts a second later.
/// </summary>
public sealed class Costly : Component, IPointerClick, IStep
{
    internal const double Second = 1;
    private const double LostDragSeconds = 2;

    private Vector2 _place;
    private bool _isCovered;
    private double _now;
    private int _movedIn;
    private double _since = double.NegativeInfinity;
    private double _realSince;
    private double _lastClick = double.NegativeInfinity;

    /// <summary>
    /// It costs nothing, but comes by itself where the player has just clicked: it need only outlast a double click. Who
    /// clicks on it for two seconds means it.
    /// </summary>
    [Set]
    public bool OnlyLeadsOn { get; set; }

    /// <summary>Says what it costs, while it does. Nobody means that as long as a page lies over it.</summary>
    [Set]
    public SceneObject? Price { get; set; }

    /// <summary>How much of its time is over: from 0 to 1, when a click counts.</summary>
    public float Readiness
    {
        get
        {
            if (!Enabled)
                return 1;
            Look();
            if (Price is { IsActive: true } && IsCoveredAt(StageTouch.CenterOf(Price)))
                return 0;
            return (float)Math.Clamp((_now - Math.Max(_since, _lastClick)) / Seconds, 0, 1);
        }
    }

    private PointerSystem Pointers => Object.Stage!.Pointers;

    private double Seconds => OnlyLeadsOn ? Touches.Pause : Second;

    private bool IsSeen => _now - _since >= Seconds;

    public void OnPointerClick(PointerEvent eventData) => Rest();

    // A late frame counts for little, also after a rest, and only once it has taken its clicks: they were made before it.
    public void Step()
    {
        _now += Clock.Delta;
        // Nobody sees it before the frame in which it came is drawn, which may take long.
        if (double.IsPositiveInfinity(_since) && !_isCovered && Clock.Frame > _movedIn)
            (_since, _realSince) = (_now, Clock.RealNow);
    }

    /// <summary>
    /// What was dragged has been let go over it or just beside it, maybe by a hand that lost it. Who takes that up again
    /// there means no click here, and needs some time to see that it lies elsewhere.
    /// </summary>
    internal void OutlastLostDrag()
    {
        Rest();
        _lastClick += LostDragSeconds - Seconds;
    }

    /// <summary>Something may have moved it, or come over it.</summary>
    internal void Look()
    {
        // What has been read, and is on its way out, keeps its look.
        if (IsSeen && !float.IsNaN(_place.X) && Group.IsDeaf(Object))
            return;
        var center = StageTouch.CenterOf(Object);
        if (!Finger.AreNear(center, _place))
        {
            _place = center;
            if (!Pointers.Clicks.IsScrolled(Object))
                Begin();
        }
        var wasCovered = _isCovered;
        _isCovered = Group.AlphaIn(Object) == 0 || IsCoveredAt(center);
        // What he had seen before needs no second, unless he goes on clicking where the page was.
        if (
            (wasCovered || _isCovered) && !IsSeen
            || wasCovered && !_isCovered && Pointers.HasFingerNear(StageTouch.AreaOf(Object))
        )
            Begin();
    }

    /// <summary>
    /// Somebody has clicked in vain, maybe on it. Who did so before it came may go on without looking, and it waits anew. Who
    /// has come to it only doesn't mean it twice.
    /// </summary>
    /// <param name="start">When he began to click there.</param>
    internal void Wait(double start)
    {
        if (Readiness == 1)
            return;
        var last = _lastClick;
        Rest();
        if (start > _realSince)
            _lastClick = Math.Max(_lastClick - (Seconds - Touches.Pause), last);
    }

    private void Begin() => (_since, _movedIn) = (double.PositiveInfinity, Clock.Frame);

    // The click may have been made at the end of the time that this frame adds.
    private void Rest() => _lastClick = _now + Clock.Delta;

    // In most frames no other page has anything there, and its own, which may be large, needn't be gone through.
    private bool IsCoveredAt(Vector2 place)
    {
        var there = new PointerEvent { Position = place };
        return Pointers.FindHit(there, except: Object.Above<Canvas>()?.Root) is not null
            && StageTouch.IsOfAnotherPage(Pointers.FindHit(there), Object);
    }

    protected override void OnEnabled()
    {
        _place = new(float.NaN);
        Pointers.Costly.Add(this);
    }

    protected override void OnDisabled() => Pointers.Costly.Remove(this);
}
