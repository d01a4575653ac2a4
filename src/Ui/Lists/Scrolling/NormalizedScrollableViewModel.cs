/*
 * Turns the position of a list into a value from 0 to 1, which is full once the distance scrolled
 * comes to PercentScrolledThrough percent of a viewport. Initialization checks the scroller,
 * subscribes to it and takes a first measure. Each later change is measured anew and told to
 * bindings and, if asked for, to the event bus. Destruction ends the subscription.
 */
using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells how far a list has been scrolled into its beginning, for what shrinks or fades meanwhile.</summary>
public sealed class NormalizedScrollableViewModel : ViewModelBase
{
    private const float NegligibleScrollDelta = 0.005f;

    [Set]
    public LiteScrollRect? PageScroller { get; set; }

    /// <summary>How much of the viewport's length the beginning is.</summary>
    [Set]
    public int PercentScrolledThrough { get; set; } = 5;

    /// <summary>Others hear of it by a <see cref="NormalizeScrollEvent"/>.</summary>
    [Set]
    public bool DispatchEventOnScroll { get; set; }

    public float ScrollPercentageAmountNormalized { get; private set; }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (PageScroller is not { Viewport: not null, Contents: not null } scroller)
        {
            Log<NormalizedScrollableViewModel>.Error(
                "Missing pageScroller (LiteScrollRect) and/or pageScroller properties"
            );
            Enabled = false;
            return;
        }
        // Taking the handler off first keeps it from being there twice when initialization runs
        // again on the same scroller.
        scroller.OnValueChanged.Raised -= HandleScroll;
        scroller.OnValueChanged.Raised += HandleScroll;
        ScrollPercentageAmountNormalized = Measure(scroller);
        NotifyPropertyChanged(nameof(ScrollPercentageAmountNormalized));
    }

    protected override void OnDestroyed()
    {
        PageScroller?.OnValueChanged.Raised -= HandleScroll;
        base.OnDestroyed();
    }

    private void HandleScroll(Vector2 position)
    {
        if (!IsOn)
            return;
        var amount = Measure(PageScroller!);
        // Compares with the last amount told, not the last one measured, so small steps add up
        // until they exceed the limit.
        if (Math.Abs(amount - ScrollPercentageAmountNormalized) <= NegligibleScrollDelta)
            return;
        ScrollPercentageAmountNormalized = amount;
        NotifyPropertyChanged(nameof(ScrollPercentageAmountNormalized));
        if (DispatchEventOnScroll)
            GameEventBus.Instance.Dispatch(new NormalizeScrollEvent(amount));
    }

    private float Measure(LiteScrollRect scroller)
    {
        // What has room on the page is always at its start.
        if (scroller.IsUndersized())
            return 0;
        // The vertical position is turned round so that 0 means the start on both axes.
        var scrolled =
            scroller.Axis == 1 ? 1 - scroller.VerticalNormalizedPosition : scroller.HorizontalNormalizedPosition;
        var pages = scrolled * scroller.ContentSize / scroller.ViewportSize;
        // With contents of 2000, a viewport of 1000 and 5 percent, a scrolled share of 0.02 is
        // 0.04 pages, which gives 4 / 5 = 0.8.
        return Math.Clamp(pages * 100 / PercentScrolledThrough, 0, 1);
    }
}
