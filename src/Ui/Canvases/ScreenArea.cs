using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The part of a canvas that a screen takes: the shape of a phone in its middle, or all of a tablet.</summary>
public sealed class ScreenArea : Component
{
    private const float PhoneWidth = 375;

    protected override void OnCreated()
    {
        var isTablet = Host.Current.Device.IsTablet;
        Box!.AnchorMin = new Vector2(isTablet ? 0 : 0.5f, 0);
        Box.AnchorMax = new Vector2(isTablet ? 1 : 0.5f, 1);
        Box.SizeDelta = new Vector2(isTablet ? 0 : PhoneWidth, 0);
        Box.AnchoredPosition = Vector2.Zero;
    }
}
