/*
 * Measures a text and gives its size, with padding and limits, to a list of boxes. Enabling starts
 * ResizeLater, which switches the text's fitter on, waits a moment and calls Resize; that measures
 * once and handles each chosen axis by itself. The text's own box is changed only when a maximum
 * is passed. Resize can also be called directly, but then the fitter stays as the last run left
 * it.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes boxes as large as a text wants to be, with margins and within limits.</summary>
public sealed class RectTransformResizer : Component
{
    [Set]
    public Box? TargetRect { get; set; }

    [Set]
    public Box[] ObjectsToUpdate { get; set; } = [];

    [Set]
    public bool ResizeWidth { get; set; } = true;

    [Set]
    public bool ResizeHeight { get; set; } = true;

    [Set]
    public float WidthPadding { get; set; }

    [Set]
    public float HeightPadding { get; set; }

    [Set]
    public float? MinWidth { get; set; }

    [Set]
    public float? MaxWidth { get; set; }

    [Set]
    public float? MinHeight { get; set; }

    [Set]
    public float? MaxHeight { get; set; }

    /// <summary>Lets the text find its own size first.</summary>
    public void ResizeWithDelay(float seconds) => StartRoutine(ResizeLater(seconds));

    public void Resize()
    {
        if (TargetRect.OrNull() is not { } target)
            return;
        // A target without a text counts with the size its box has now.
        var size = target.Object.Get<TextGraphic>()?.PreferredSize() ?? target.Area.Size;
        if (ResizeWidth)
            Resize(target, 0, size.X, WidthPadding, MinWidth, MaxWidth);
        if (ResizeHeight)
            Resize(target, 1, size.Y, HeightPadding, MinHeight, MaxHeight);
    }

    protected override void OnCreated()
    {
        if (TargetRect is null)
            Log<RectTransformResizer>.Warn("No target rect in {0}", Name);
    }

    protected override void OnEnabled() => ResizeWithDelay(0.01f);

    private void Resize(Box target, int axis, float size, float padding, float? min, float? max)
    {
        // Padding is part of what the limits measure. No minimum counts as 0, and without a
        // maximum the comparison below is false, so nothing is cut.
        var wanted = Math.Max(size + padding, min ?? 0);
        if (wanted > max)
        {
            // The text wraps inside the limit.
            wanted = max.Value;
            // The fitter goes off so that it doesn't undo the size set next. With a size of 300,
            // padding of 20 and a maximum of 200, the text gets 180 and the other boxes 200.
            target.Object.Get<SizeFitter>()?.Enabled = false;
            target.SetSize(axis, wanted - padding);
        }
        foreach (var box in ObjectsToUpdate)
            box.OrNull()?.SetSize(axis, wanted);
    }

    private IEnumerator<object?> ResizeLater(float seconds)
    {
        // An earlier run may have switched the fitter off at a limit; it has to be on during the
        // wait for the text to find its size anew.
        TargetRect.OrNull()?.Object.Get<SizeFitter>()?.Enabled = true;
        yield return Wait.Seconds(seconds);
        Resize();
    }
}
