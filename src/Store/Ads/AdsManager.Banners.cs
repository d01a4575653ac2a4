using Brisko.Ads.Engine;
using Brisko.Core.Util;
using Lexaloo.Simulation;

namespace Lexaloo.Store;

// Banners lie where a screen leaves room for them. The newest such screen has them.
public sealed partial class AdsManager
{
    private readonly List<AdLayoutViewModel> _layouts = [];
    private AdLayoutViewModel? _bannerLayout;
    private long _bannerSince;
    private bool _isPaused;

    /// <summary>Where the next banner is drawn; none outside of such a screen.</summary>
    internal IAdContainer? BannerRoom => _bannerLayout;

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

    /// <summary>What turns where nobody looks would count as seen.</summary>
    public void HandleApplicationPause(bool isPaused)
    {
        _isPaused = isPaused;
        UpdateBanner();
    }

    /// <summary>Shows another one, since that on the screen doesn't fit any more.</summary>
    internal void RenewBanner()
    {
        LeaveBanner();
        UpdateBanner();
    }

    private void UpdateBanner()
    {
        var layout = _layouts.LastOrDefault();
        if (layout is not null && !ShouldShowAd(layout.Board))
            layout = null;
        if (layout == _bannerLayout)
            return;
        LeaveBanner();
        var slot = FindSlot("Banner");
        if (layout is null || slot == "")
            return;
        _bannerLayout = layout;
        layout.Tell(hasBanner: true, isShown: false);
        var (x, y, _, _) = NativePlace.Of(layout.Object);
        // A device draws its own there.
        DravManager.CreateBannerAd(slot, new(AdLayer.FindBannerSize(), BannerPosition.Unset, x, y)).Show();
    }

    /// <param name="board">Some have a switch of their own.</param>
    private bool ShouldShowAd(GameType? board) =>
        _isDravSdkInitialized.Value
        && !_isPaused
        && !_economy.HasNoBannerAds()
        && board switch
        {
            GameType.Classic or GameType.OneWord or GameType.VadevIdeve => IsOn("classic_mode_ads_enabled"),
            GameType.DailyChallenge => IsOn("daily_word_play"),
            _ => true,
        };

    private bool IsOn(string board) => _experiments.IsOn(ExvoOptimizations.GameboardBannerAds, board);

    private void TakeBanner(AdNotice notice)
    {
        if (notice.Moment == AdMoment.Displayed)
        {
            _bannerSince = TimeUtil.Clock.GetTimestamp();
            _bannerLayout?.Tell(hasBanner: true, isShown: true);
        }
        AdsTaxonomy.TrackBanner(notice, TimeUtil.Clock.GetElapsedTime(_bannerSince));
    }

    private void LeaveBanner()
    {
        // What is hidden tells first how long it turned.
        DravManager.BannerAds.Find(FindSlot("Banner"))?.Hide();
        DravManager.BannerAds.Destroy(FindSlot("Banner"));
        _bannerLayout?.Tell(hasBanner: false, isShown: false);
        _bannerLayout = null;
    }
}
