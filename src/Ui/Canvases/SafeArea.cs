/*
 * Sets the anchors of its box to the edges of the display's safe area. It looks at each step but
 * writes only when the area has changed.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps its box clear of notches and round corners.</summary>
public sealed class SafeArea : Component, IStep
{
    private Area _lastSafeArea;

    [Set]
    public bool SafeAreaAdjustTop { get; set; } = true;

    [Set]
    public bool SafeAreaAdjustBottom { get; set; } = true;

    protected override void OnCreated() => Refresh();

    void IStep.Step() => Refresh();

    private void Refresh()
    {
        // While there is no box, the area isn't remembered, so a later step tries again.
        if (Display.SafeArea == _lastSafeArea || Box is null)
            return;
        _lastSafeArea = Display.SafeArea;
        var screen = new Vector2(Display.Width, Display.Height);
        // Anchors are shares of the screen: a corner 100 pixels up on a height of 2000 gives 0.05.
        // AnchorMin carries the left edge along with the bottom, AnchorMax the right along with
        // the top.
        if (SafeAreaAdjustBottom)
            Box.AnchorMin = _lastSafeArea.Corner / screen;
        if (SafeAreaAdjustTop)
            Box.AnchorMax = (_lastSafeArea.Corner + _lastSafeArea.Size) / screen;
    }
}
