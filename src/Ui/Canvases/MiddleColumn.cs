using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Keeps an object that reaches from side to side in the middle of a wide screen, where the eye finds the next line.
/// </summary>
public sealed class MiddleColumn : Component
{
    // A list on a tablet keeps as far from the sides again as its entries do by themselves.
    private const float TabletMargin = 12;
    private const float LeastTabletWidth = 600;

    private (float Left, float Right)? _margins;

    [Set]
    public float Widest { get; set; } = 600;

    protected override void OnCreated() => Fit();

    protected override void OnBoxChanged() => Fit();

    private void Fit()
    {
        var box = Box!;
        _margins ??= (box.OffsetMin.X, -box.OffsetMax.X);
        var width = Object.Parent?.Box?.Area.Width ?? 0;
        var free = MathF.Max((width - Widest) / 2, Display.IsTablet && width >= LeastTabletWidth ? TabletMargin : 0);
        box.OffsetMin = box.OffsetMin with { X = MathF.Max(_margins.Value.Left, free) };
        box.OffsetMax = box.OffsetMax with { X = -MathF.Max(_margins.Value.Right, free) };
    }
}
