/*
 * Scales its own object by the size of another box, using one rule for an upright screen and one
 * for a lying screen. Scale runs whenever the watched box changes its size, and once after each
 * enabling, at the end of the frame, when the layout has had time to settle. The rule gives the
 * factor, and a tween carries the object there.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Grows and shrinks with a box, in one way upright and in another way lying.</summary>
public sealed class RectTransformScaler : Component
{
    private BoxWatch? _watch;

    [Set]
    public Box? TargetRect { get; set; }

    [Set]
    public float ScaleDuration { get; set; }

    [Set]
    public Ease TweenEase { get; set; } = Ease.OutQuad;

    /// <summary>
    /// Goes by width, the first value of ScaleType: a box 432 wide gives 432 / 540 = 0.8.
    /// </summary>
    [Set]
    public ScaleByBox Vertical { get; set; } = new() { BaseWidthHeight = new(540, 960) };

    /// <summary>
    /// Goes by height: a box 334 high gives 334 / 668 = 0.5, which is also the least that the
    /// default limits let through.
    /// </summary>
    [Set]
    public ScaleByBox Horizontal { get; set; } =
        new() { ScaleByType = ScaleByBox.ScaleType.Height, BaseWidthHeight = new(890, 668) };

    protected override void OnCreated()
    {
        if (TargetRect is null)
        {
            Log<RectTransformScaler>.Warn("No target rect in {0}", Name);
            return;
        }
        // Kept in a field so that OnDestroyed can detach Scale from the same watch; without a
        // target it stays null.
        _watch = BoxWatch.Of(TargetRect);
        _watch.SizeChanged += Scale;
    }

    protected override void OnEnabled() => StartRoutine(ScaleWhenLaidOut());

    protected override void OnDestroyed() => _watch?.SizeChanged -= Scale;

    private IEnumerator<object?> ScaleWhenLaidOut()
    {
        yield return Wait.EndOfFrame;
        Scale();
    }

    /// <summary>
    /// A screen as wide as it is high counts as lying.
    /// </summary>
    private void Scale()
    {
        if (TargetRect.OrNull() is { } target)
            Place
                .ScaleTo((Display.Width < Display.Height ? Vertical : Horizontal).For(target.Area.Size), ScaleDuration)
                .Ease(TweenEase);
    }
}
