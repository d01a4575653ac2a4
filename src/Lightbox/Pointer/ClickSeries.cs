using System.Numerics;

namespace Lightbox;

/// <summary>
/// Who goes on clicking on one place means what lay there when he began: what has come there since takes no click until he
/// has paused, or has clicked on it for so long that he must have seen it. What a page has uncovered there waits longer: a hand
/// that trembles or hurries may come back later than a double click. What is <see cref="Costly"/> takes none before he
/// has read it, wherever and whenever he clicked last.
/// </summary>
internal sealed class ClickSeries(PointerSystem system)
{
    /// <summary>A hand that trembles hits so far beside its first press, by <see cref="Finger.AreNear"/>.</summary>
    private const float Slip = 1.5f;

    /// <summary>Who goes on clicking strays so far from one click to the next.</summary>
    private const float Drift = 4;

    /// <summary>What was dragged is lost so near to something that the next finger may hit that: by half a tile.</summary>
    private const float LostDragReach = 2.5f;

    /// <summary>Who has clicked on one thing for so many seconds sees it.</summary>
    private const double Insistence = 2;

    /// <summary>A list goes on for so long when it is let go.</summary>
    private const double CoastSeconds = 2;

    private SceneObject? _meant;

    /// <summary>When the page came on which that lies.</summary>
    private int? _pageCameIn;
    private Vector2 _place;
    private double _lastClick = double.NegativeInfinity;
    private Vector2 _lastPlace;
    private double _lastPress = double.NegativeInfinity;
    private double _start;
    private SceneObject? _refused;
    private double _refusedSince;
    private SceneObject? _scroller;
    private double _lastScroll;

    /// <summary>A finger went down on something, and that hasn't been told of a click.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether a click there now is meant for what would take it.</summary>
    /// <param name="isKey">Whoever presses a key means its button, wherever that has just come from.</param>
    public bool IsMeant(SceneObject? taker, Vector2 place, bool isKey = false) =>
        !isKey && Settling.Holds(taker) ? false
        : taker?.Get<Costly>() is { Enabled: true } costly
            ? costly.Readiness == 1 || costly.OnlyLeadsOn && IsInsistedOn(taker)
        : taker == _meant
            || IsInsistedOn(taker)
            || system.Time.Before - _lastClick > (IsUncovered(taker) ? Costly.Second : Touches.Pause)
            || !Finger.AreNear(place, _place, Slip)
            // Small things lie close together.
            || Finger.TakerOfClicks(system.FindHit(new() { Position = _place })) == _meant;

    /// <summary>The player has moved it there himself, and knows what he sees.</summary>
    public bool IsScrolled(SceneObject item) =>
        _scroller?.Holds(item) == true && system.Time.RealNow - _lastScroll < CoastSeconds;

    public void Scroll(SceneObject? by) => (_scroller, _lastScroll) = (by, system.Time.RealNow);

    /// <summary>A finger goes down.</summary>
    /// <returns>Whether it is meant.</returns>
    public bool Take(SceneObject? taker, Vector2 place, bool isKey)
    {
        var isMeant = IsMeant(taker, place, isKey);
        if (
            system.Time.RealNow - system.Time.RealDelta - _lastPress > Costly.Second
            || !Finger.AreNear(place, _lastPlace, Drift)
        )
            _start = system.Time.RealNow;
        (_lastPlace, _lastPress) = (place, system.Time.RealNow);
        if (isMeant)
        {
            (_meant, _pageCameIn) = (taker, PageCameIn(taker));
            (_place, _lastClick, IsOpen) = (place, double.NegativeInfinity, taker is not null);
        }
        if (isMeant || taker != _refused)
            (_refused, _refusedSince) = (isMeant ? null : taker, system.Time.RealNow);
        _scroller = null;
        return isMeant;
    }

    /// <summary>
    /// It has been lifted at the same place. After a click in vain, what waits for a pause does so anew, and so does what
    /// lay below the thing that took the click.
    /// </summary>
    public void End(SceneObject? taker)
    {
        _lastClick = system.Time.RealNow;
        IsOpen = false;
        for (var i = 0; i < system.Costly.Count; i++)
        {
            var costly = system.Costly[i];
            if (taker is null || taker != costly.Object && StageTouch.AreaOf(costly.Object).Contains(_place))
                costly.Wait(_start);
        }
    }

    /// <summary>A list that is let go had what lies on it below the finger all the time.</summary>
    public void EndDrag(SceneObject dragged, Vector2 place)
    {
        foreach (var costly in system.Costly)
        {
            var area = StageTouch.AreaOf(costly.Object);
            var nearest = Vector2.Clamp(place, area.Corner, area.Corner + area.Size);
            if (!dragged.Holds(costly.Object) && Finger.AreNear(place, nearest, LostDragReach))
                costly.OutlastLostDrag();
        }
    }

    /// <summary>It has been lifted, and nobody is told: what it went down on has been covered since, or lies elsewhere.</summary>
    public void Miss() => _lastClick = system.Time.RealNow;

    private static int? PageCameIn(SceneObject? item) => item?.Above<Canvas>()?.Root.CameIn;

    /// <summary>
    /// It lay below the page on which he clicked last, and which has gone: he has hardly seen it. Only its like, such as one way
    /// back below another, may be meant unseen.
    /// </summary>
    private bool IsUncovered(SceneObject? taker) =>
        PageCameIn(taker) < _pageCameIn
        && taker!.Name != _meant!.Name
        && (!_meant.IsAlive() || !_meant.IsActive || Group.IsDeaf(_meant));

    private bool IsInsistedOn(SceneObject? taker) =>
        taker is not null && taker == _refused && system.Time.Before - _refusedSince > Insistence;
}
