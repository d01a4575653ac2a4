/*
 * Stands for a banner that the device draws. The constructor works out its corner and has
 * AdsRunner create it, which gives the handle that later calls pass on. Messages come back through
 * Take, which raises the matching event. Dispose goes through the runner, which forgets the handle
 * too.
 */
using Brisko.Core.Platform;

namespace Brisko.Ads.Engine;

/// <summary>A banner of the device itself, which loads and turns it.</summary>
internal sealed class NativeBannerAd : BannerAd, INativeAd
{
    /// <summary>Dots to the inch where a banner's size is one in pixels.</summary>
    private const double PlainDpi = 160;

    private readonly AdsRunner _runner;
    private readonly int _handle;

    public NativeBannerAd(AdsRunner runner, string slotName, BannerPlace? place, DeviceInfoBase device)
    {
        (_runner, SlotName) = (runner, slotName);
        place ??= new(AdSize.Standard, BannerPosition.Bottom);
        // With Unset, the place's own X and Y are passed on unchanged.
        var (x, y) = place.Position == BannerPosition.Unset ? (place.X, place.Y) : FindCorner(place, device);
        _handle = runner.Create(this, "createBannerView", slotName, x, y, place.Size.Width, place.Size.Height);
    }

    public event EventHandler<AdEventArgs>? AdLoaded;
    public event EventHandler<AdEventArgs>? AdDisplayed;
    public event EventHandler<AdEventArgs>? AdClicked;
    public event EventHandler<AdEventArgs>? AdFailedToLoad;

    public string SlotName { get; }

    public void Show() => _runner.Call("showBannerAd", _handle);

    public void Hide() => _runner.Call("hide", _handle);

    public void Dispose() => _runner.Destroy("destroyBannerAd", _handle);

    /// <summary>
    /// Moments other than the first three are told as a failure to load.
    /// </summary>
    public void Take(NativeAdMessage message) =>
        (
            message.Moment switch
            {
                AdMoment.Loaded => AdLoaded,
                AdMoment.Displayed => AdDisplayed,
                AdMoment.Clicked => AdClicked,
                _ => AdFailedToLoad,
            }
        )?.Invoke(this, message.Args);

    /// <summary>The upper left one, in the screen's pixels. It lies in the middle between the sides.</summary>
    private static (int X, int Y) FindCorner(BannerPlace place, DeviceInfoBase device)
    {
        var scale = device.ScreenDpi / PlainDpi;
        // At 320 dpi the scale is 2, so 320 by 50 becomes 640 by 100. On a screen of 1080 by 1920
        // the lower corner is then x = 540 - 320 = 220 and y = 1820. Capping the width keeps x
        // from going below 0.
        var width = Math.Min((int)(place.Size.Width * scale), device.ScreenWidth);
        var height = (int)(place.Size.Height * scale);
        return (
            device.ScreenWidth / 2 - width / 2,
            place.Position switch
            {
                BannerPosition.Top => 0,
                BannerPosition.Middle => device.ScreenHeight / 2 - height / 2,
                _ => device.ScreenHeight - height,
            }
        );
    }
}
