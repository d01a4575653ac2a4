/*
 * Sizes a box on each axis from its content, from two anchor boxes or from an override. While its
 * time window is open, Step measures the way between the anchors, keeps it in _anchorSize and
 * marks the layout when it has changed. Adapt then puts that size in place of the one it is handed
 * and holds it within the limits. Arrange lets the base class work first and lays an override over
 * the result.
 */
using System.Numerics;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fits its box to its content within limits, or to the way between two other boxes.</summary>
public sealed class AdvancedContentSizeFitter : SizeFitter, IStep
{
    private Vector2 _anchorSize;
    private double _anchorsUntil;

    [Set]
    public float MinWidth { get; set; }

    /// <summary>0 for none.</summary>
    [Set]
    public float MaxWidth { get; set; }

    [Set]
    public float MinHeight { get; set; }

    [Set]
    public float MaxHeight { get; set; }

    /// <summary>The sizes that the two boxes decide.</summary>
    [Set]
    public Axes AnchorControls { get; set; }

    /// <summary>Seconds for which it follows them each time it comes on; 0 for always.</summary>
    [Set]
    public float AutoDisableAnchorsTime { get; set; } = 0.1f;

    [Set]
    public Box? SizeAnchorBottomLeft { get; set; }

    [Set]
    public Box? SizeAnchorTopRight { get; set; }

    public float? OverrideWidth
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    public float? OverrideHeight
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    public override void Arrange(int axis)
    {
        base.Arrange(axis);
        // An override counts only on an axis whose fit is Free. It is set after the base has
        // arranged the box, and MinWidth, MaxWidth and their like are not applied to it here.
        var isFree = (axis == 0 ? Horizontal : Vertical) == Fit.Free;
        if (isFree && (axis == 0 ? OverrideWidth : OverrideHeight) is { } wanted)
            Box!.SetSize(axis, wanted);
    }

    protected override float Adapt(int axis, float size)
    {
        // The last measured size stays in use after the window has closed; only the measuring
        // ends.
        if (AnchorControls.HasFlag(axis == 0 ? Axes.Horizontal : Axes.Vertical))
            size = _anchorSize[axis];
        var (min, max) = axis == 0 ? (MinWidth, MaxWidth) : (MinHeight, MaxHeight);
        // With limits 50 and 200, a size of 30 gives 50 and 250 gives 200; with a maximum of 0,
        // 250 stays.
        return size < min ? min
            : max > 0 && size > max ? max
            : size;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _anchorsUntil = AutoDisableAnchorsTime > 0 ? Clock.Now + AutoDisableAnchorsTime : double.PositiveInfinity;
        if (AnchorControls != 0 && (SizeAnchorBottomLeft is null || SizeAnchorTopRight is null))
            Log<AdvancedContentSizeFitter>.Warn("AdvancedContentSizeFitter anchor is missing.");
    }

    void IStep.Step()
    {
        if (
            AnchorControls == 0
            || Clock.Now > _anchorsUntil
            || SizeAnchorBottomLeft.OrNull() is not { } lower
            || SizeAnchorTopRight.OrNull() is not { } upper
        )
            return;
        var way = upper.Position - lower.Position;
        // Without this exit the layout would be marked again at each step, even while the anchors
        // stand still.
        if (_anchorSize == new Vector2(way.X, way.Y))
            return;
        _anchorSize = new(way.X, way.Y);
        MarkLayout();
    }
}
