using Brisko.Ads.Engine;

namespace Lexaloo.Store;

// Banners lie where a screen leaves room for them. The newest such screen has them.
public sealed partial class AdsManager : IEventSubscriber<InventoryUpdatedEvent>
{
    private const string BannerSlot = "banner";

    private readonly List<AdLayoutViewModel> _layouts = [];
    private AdLayoutViewModel? _bannerLayout;
    private BannerAd? _banner;

    /// <summary>Where the next banner is drawn; none outside of such a screen.</summary>
    internal IAdContainer? BannerRoom => _bannerLayout;

    private bool ShouldShowAd =>
        _ads.Task.IsCompletedSuccessfully
        && !_economy.HasNoBannerAds()
        && _experiments
            .GetOptimization(ExvoOptimizations.GameboardBannerAds)
            ?.GetOrDefaultVariable("classic_mode_ads_enabled", false) == true;

    public void AddAdLayoutToStack(AdLayoutViewModel layout)
    {
        _layouts.Add(layout);
        UpdateBanner();
    }

    public void RemoveAdLayoutFromStack(AdLayoutViewModel layout)
    {
        _layouts.Remove(layout);
        UpdateBanner();
    }

    /// <summary>Time without ads begins the moment it is bought, also on another device.</summary>
    public void OnEvent(InventoryUpdatedEvent eventData) => UpdateBanner();

    private void UpdateBanner()
    {
        var layout = ShouldShowAd ? _layouts.LastOrDefault() : null;
        if (layout == _bannerLayout)
            return;
        LeaveBanner();
        if (layout is null)
            return;
        _bannerLayout = layout;
        layout.Tell(hasBanner: true, isShown: false);
        _banner = _ads.Task.Result.CreateBannerAd(BannerSlot);
        _banner.AdDisplayed += (_, _) => layout.Tell(hasBanner: true, isShown: true);
        _banner.Show();
    }

    private void LeaveBanner()
    {
        _banner?.Dispose();
        _banner = null;
        _bannerLayout?.Tell(hasBanner: false, isShown: false);
        _bannerLayout = null;
    }
}
