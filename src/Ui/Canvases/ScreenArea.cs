using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The part of a canvas that a screen takes: the shape of a phone in its middle, or all of a tablet.</summary>
public sealed class ScreenArea : Component
{
    private const float PhoneWidth = 375;
    private const float PageWidth = 640;

    /// <summary>Another screen stands beside it where there is room.</summary>
    [Set]
    public bool HasSidePane { get; set; }

    /// <summary>Without so much for itself it stands alone.</summary>
    [Set]
    public float LeastBesidePane { get; set; }

    /// <summary>A tablet that lies shows it as a page in its middle.</summary>
    [Set]
    public bool IsPage { get; set; }

    protected override void OnCreated()
    {
        Display.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Display.Resized -= Fit;

    private void Fit()
    {
        if (!Enabled)
            return;
        float? width =
            !Display.IsTablet ? PhoneWidth
            : IsPage && SidePane.Exists ? PageWidth
            : null;
        var pane = HasSidePane && SidePane.LeavesRoomFor(LeastBesidePane) ? SidePane.Width + SidePane.Line : 0;
        Box!.AnchorMin = new Vector2(width is null ? 0 : 0.5f, 0);
        Box.AnchorMax = new Vector2(width is null ? 1 : 0.5f, 1);
        Box.SizeDelta = new Vector2(width ?? -pane, 0);
        Box.AnchoredPosition = new Vector2(-pane / 2, 0);
    }
}
