using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// The bar above a screen. On a tablet it is higher, with a larger title; what its template lays below it makes room.
/// </summary>
public sealed class ScreenBar : Component
{
    private const float MoreHeight = 4;
    private const float LargerTitle = 2;

    // Some pages begin a little behind the bar, so that no line shows between them.
    private const float Overlap = 1;

    private Box[] _above = [];
    private Box[] _screen = [];
    private float _edge;
    private bool _isLarge;

    [Set]
    public Label? Title { get; set; }

    /// <summary>How much further from the sides its parts stand on a tablet.</summary>
    [Set]
    public float SideMargin { get; set; }

    protected override void OnStarted()
    {
        _edge = Box!.OffsetMin.Y + Overlap;
        _above = BoxesIn(Object);
        _screen = BoxesIn(Object.Parent!);
        Display.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Display.Resized -= Fit;

    private static Box[] BoxesIn(SceneObject item) => [.. item.Children.Select(child => child.Box).OfType<Box>()];

    private void Fit()
    {
        if (_isLarge == Display.IsTablet)
            return;
        _isLarge = Display.IsTablet;
        var sign = _isLarge ? 1 : -1;
        Title?.Size += sign * LargerTitle;
        foreach (var box in _screen)
        {
            box.OffsetMin -= new Vector2(0, IsBelow(box.AnchorMin, box.OffsetMin) ? sign * MoreHeight : 0);
            box.OffsetMax -= new Vector2(0, IsBelow(box.AnchorMax, box.OffsetMax) ? sign * MoreHeight : 0);
        }
        foreach (var box in _above)
        {
            box.OffsetMin += new Vector2(sign * Inwards(box.AnchorMin), 0);
            box.OffsetMax += new Vector2(sign * Inwards(box.AnchorMax), 0);
        }
    }

    private bool IsBelow(Vector2 anchor, Vector2 offset) => anchor.Y == 1 && offset.Y <= _edge;

    private float Inwards(Vector2 anchor) =>
        anchor.X switch
        {
            0 => SideMargin,
            1 => -SideMargin,
            _ => 0,
        };
}
