using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Keeps an object that reaches from side to side in the middle of a wide screen, where the eye finds the next line.
/// </summary>
public sealed class MiddleColumn : Component
{
    private (float Left, float Right)? _margins;

    [Set]
    public float Widest { get; set; } = 600;

    protected override void OnCreated() => Fit();

    protected override void OnBoxChanged() => Fit();

    private void Fit()
    {
        var box = Box!;
        _margins ??= (box.OffsetMin.X, -box.OffsetMax.X);
        var free = ((Object.Parent?.Box?.Area.Width ?? 0) - Widest) / 2;
        box.OffsetMin = box.OffsetMin with { X = MathF.Max(_margins.Value.Left, free) };
        box.OffsetMax = box.OffsetMax with { X = -MathF.Max(_margins.Value.Right, free) };
    }
}
