using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>Loads ads for the whole screen, and shows them one at a time.</summary>
public partial class InterstitialController : InterstitialAd, ICreativeAdapterDelegate, IInterstitialAdContainerDelegate
{
    private readonly AdLoader _loader;
    private readonly IncentivizedCreditQueue _credits;
    private readonly Random _random;
    private Task _loading = Task.CompletedTask;
    private DisplayStates _display;
    private bool _pretendToShowAd;
    private bool _isDisposed;
    private TaskDelayer? _renewal;

    public InterstitialController(AdControllerParameters slot, IncentivizedCreditQueue credits, Random random)
    {
        (Slot, _credits, _random) = (slot, credits, random);
        _loader = new(slot, size: null, this, () => _display);
        _closeDelay = new(allowed => _show?.Container?.SetCloseAllowed(allowed));
        _pretendToShowAd = !ShouldShowAd();
    }

    public event EventHandler<AdEventArgs>? AdLoaded;
    public event EventHandler<AdEventArgs>? AdFailedToLoad;
    public event EventHandler<AdEventArgs>? AdDisplayed;
    public event EventHandler<AdEventArgs>? AdClicked;
    public event EventHandler<AdEventArgs>? AdDismissed;
    public event EventHandler<AdEventArgs>? AdFailedToDisplay;
    public event EventHandler<AdEventArgs>? AdSkipped;

    public string SlotName => Slot.SlotName;

    public bool Available => _loader.Ad is not null && !IsPrecacheExpired;

    protected AdControllerParameters Slot { get; }

    protected IReportService Reports => Slot.ReportService;

    /// <summary>What was found last, whether it has been shown or not.</summary>
    protected AdSlot? Result => _show?.Ad?.Slot ?? _loader.Result;

    protected bool IsLoading => _loader.State == LoadStates.Loading;

    protected bool IsDisplayed => _display == DisplayStates.Displayed;

    /// <summary>The setting that lets the slot try its ads again.</summary>
    protected virtual string LoadRetryKey => "interstitialLoadRetry";

    // An ad may wait for so long. A clock that was turned back says nothing about that.
    private bool IsPrecacheExpired =>
        _loader.Ad is { } ad
        && (TimeUtil.Clock.GetUtcNow() - ad.LoadedAt).TotalSeconds is var age
        && (age < 0 || age > PrecacheSecondsOf(ad.Item));

    public virtual void Precache()
    {
        if (_isDisposed)
            return;
        DiscardExpired();
        if (_loader.State is LoadStates.Loading or LoadStates.Ready)
            return;
        if (_pretendToShowAd)
            Raise(AdLoaded, ad: null);
        Load().DoNotAwait(Log<InterstitialController>.Instance);
    }

    /// <summary>While an ad is shown, that comes first.</summary>
    public void Dispose()
    {
        _isDisposed = true;
        if (_display == DisplayStates.Idle)
            Discard(DiscardCauses.Destroyed);
        GC.SuppressFinalize(this);
    }

    /// <summary>Some ads may be left out, as the settings say.</summary>
    protected virtual bool ShouldShowAd() =>
        _random.Next(100) < Slot.Configuration.GetConfig("interstitialAdFrequency", 100);

    protected void Skip()
    {
        Reports.ReportSkippedAd(Slot);
        _pretendToShowAd = !ShouldShowAd();
        Raise(AdSkipped, ad: null);
    }

    private int PrecacheSecondsOf(LineItem item) =>
        item.PrecacheTTL > 0 ? item.PrecacheTTL : Slot.Configuration.GetConfig("precacheTTL", 3600);

    /// <summary>There is one load at a time, and whoever needs an ad waits for that.</summary>
    private Task Load()
    {
        if (!IsLoading)
            _loading = LoadNext();
        return _loading;
    }

    private async Task LoadNext()
    {
        var isEnded = await _loader.Load(isPrecache: _display == DisplayStates.Idle, "maxInterstitialLineItems", () =>
            _display == DisplayStates.Idle && Slot.Configuration.GetConfig(LoadRetryKey, false)
        );
        if (!isEnded)
            return;
        RenewLater();
        Raise(_loader.Ad is null ? AdFailedToLoad : AdLoaded, _loader.Ad);
    }

    /// <summary>Where the settings want it, there is another ad as soon as one has waited too long.</summary>
    private void RenewLater()
    {
        _renewal?.Cancel();
        if (_loader.Ad is not { } ad || !Slot.Configuration.GetConfig("eagerReloadExpiredAdsEnabled", false))
            return;
        _renewal = new(PrecacheSecondsOf(ad.Item), () =>
        {
            if (_loader.Ad != ad)
                return;
            Discard(DiscardCauses.Precache_Expired);
            Precache();
        });
    }

    private void DiscardExpired()
    {
        if (IsPrecacheExpired)
            Discard(DiscardCauses.Precache_Expired);
    }

    private void Discard(DiscardCauses cause)
    {
        if (_loader.Ad is { } ad)
            Reports.ReportDiscardedAd(ad.Item, BannerController.CachedMilliseconds(ad), cause);
        _loader.Leave();
    }

    private void Raise(EventHandler<AdEventArgs>? handlers, LoadedAd? ad) =>
        handlers?.Invoke(this, AdEventArgs.Of(ad, _show?.SurfaceName ?? "", _show?.HasCredit == true));
}
