namespace Brisko.Ads.Engine;

/// <summary>A banner of the device itself, which loads and turns it.</summary>
internal sealed class NativeBannerAd : BannerAd, INativeAd
{
    private readonly AdsRunner _runner;
    private readonly int _handle;

    public NativeBannerAd(AdsRunner runner, string slotName, BannerPlace? place)
    {
        (_runner, SlotName) = (runner, slotName);
        var size = place?.Size ?? AdSize.Standard;
        _handle = runner.Create(
            this,
            "createBannerView",
            slotName,
            place?.X ?? 0,
            place?.Y ?? 0,
            size.Width,
            size.Height
        );
    }

    public event EventHandler<AdEventArgs>? AdLoaded;
    public event EventHandler<AdEventArgs>? AdDisplayed;
    public event EventHandler<AdEventArgs>? AdClicked;
    public event EventHandler<AdEventArgs>? AdFailedToLoad;

    public string SlotName { get; }

    public void Show() => _runner.Call("showBannerAd", _handle);

    public void Hide() => _runner.Call("hide", _handle);

    public void Dispose() => _runner.Destroy("destroyBannerAd", _handle);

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
}
