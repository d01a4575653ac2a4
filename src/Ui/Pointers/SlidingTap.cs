using Lightbox;

namespace Lexaloo.Ui;

/// <summary>An unsteady finger slides while it taps. What a drag began on keeps its click until the drag means something.</summary>
public sealed class SlidingTap
{
    /// <summary>Units.</summary>
    public const float LongestWay = 30;

    private SceneObject? _tapped;
    private bool _isOver;

    public void Begin(PointerEvent e) => (_tapped, _isOver) = (e.Clicked, false);

    /// <returns>Whether it still is one, and nothing is to be moved.</returns>
    public bool Goes(PointerEvent e, bool isMeant)
    {
        _isOver |= isMeant;
        if (!_isOver)
            e.Clicked = _tapped;
        return !_isOver;
    }
}
