/*
 * Places a banner strip where its BannerPlace says and keeps it no wider than its parent.
 * Initialization sets corner, offset and size once; after that only the size is fitted again,
 * whenever the display is resized.
 */
using System.Numerics;
using Brisko.Ads.Engine;

namespace Lexaloo.Store;

/// <summary>The strip in which banners lie.</summary>
public sealed class AdBannerViewModel : ViewModelBase, IAdContainer, IAdRoom
{
    /// <summary>
    /// Shares of the parent's width and height, with y counted from the bottom: Top is 1, Bottom 0.
    /// </summary>
    private static readonly Dictionary<BannerPosition, Vector2> Corners = new()
    {
        [BannerPosition.Bottom] = new(0.5f, 0),
        [BannerPosition.Top] = new(0.5f, 1),
        [BannerPosition.Middle] = new(0.5f, 0.5f),
        [BannerPosition.TopLeft] = new(0, 1),
        [BannerPosition.TopRight] = new(1, 1),
        [BannerPosition.BottomLeft] = new(0, 0),
        [BannerPosition.BottomRight] = new(1, 0),
        [BannerPosition.Unset] = new(0, 1),
    };

    private AdSize _size = AdSize.Standard;

    [Set]
    public SceneObject Room { get; set; } = null!;

    public void CloseAd()
    {
        if (this.IsAlive())
            Object.Destroy();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<BannerPlace>(data, out var place))
            return;
        base.InitializeInternal(parent, data);
        if (place.UseSafeAreaOnly)
            Room.Parent!.Add<SafeArea>();
        var box = Room.Box!;
        // One point serves as anchors and pivot, so TopRight puts the strip's own top right corner
        // on its parent's.
        box.AnchorMin = box.AnchorMax = box.Pivot = Corners[place.Position];
        // Y is turned round: a place with Y 10 lies 10 lower.
        box.AnchoredPosition = new(place.X, -place.Y);
        _size = place.Size;
        Display.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed()
    {
        // Undoes the subscription from initialization; otherwise Fit would run on a destroyed
        // strip.
        Display.Resized -= Fit;
        base.OnDestroyed();
    }

    // A window may become too narrow for it.
    private void Fit() => Room.Box!.SizeDelta = new(Math.Min(_size.Width, Room.Parent!.Box!.Area.Width), _size.Height);
}
