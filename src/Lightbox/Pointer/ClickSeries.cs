using System.Numerics;

namespace Lightbox;

/// <summary>
/// Who goes on clicking means what lay there when he began. What has come there since takes no click until he has paused.
/// </summary>
internal sealed class ClickSeries(PointerSystem system)
{
    /// <summary>Some people take so many seconds for a double click.</summary>
    public const double Pause = 0.5;

    private const double PauseBeforeCosts = 1;

    private SceneObject? _meant;
    private Vector2 _place;
    private double _lastClick = double.NegativeInfinity;
    private bool _hasMissed;

    /// <summary>A finger went down on something, and that hasn't been told of a click.</summary>
    public bool IsOpen => _meant is not null && double.IsNegativeInfinity(_lastClick);

    /// <summary>
    /// Whether a click there now is meant for what would take it. Nobody pays twice for going on while something lay over it.
    /// </summary>
    public bool IsMeant(SceneObject? taker, Vector2 place)
    {
        var isCostly = taker?.Get<ICostly>()?.IsCostly == true;
        var pause = system.Time.RealNow - _lastClick;
        if (taker == _meant)
            return !isCostly || !_hasMissed || pause > Pause;
        return pause > (isCostly ? PauseBeforeCosts : Pause)
            || !Finger.AreNear(place, _place)
            // Small things lie close together.
            || Finger.TakerOfClicks(system.FindHit(new() { Position = _place })) == _meant;
    }

    /// <summary>A finger goes down.</summary>
    /// <returns>Whether it is meant. Each one that isn't lets the others wait anew.</returns>
    public bool Take(SceneObject? taker, Vector2 place)
    {
        var isMeant = IsMeant(taker, place);
        if (isMeant)
            (_meant, _place, _lastClick) = (taker, place, double.NegativeInfinity);
        else
            _lastClick = system.Time.RealNow;
        _hasMissed = !isMeant;
        return isMeant;
    }

    /// <summary>It has been lifted at the same place.</summary>
    public void End() => _lastClick = system.Time.RealNow;
}
