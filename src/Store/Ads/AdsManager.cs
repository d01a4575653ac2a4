using Brisko.Ads.Engine;
using Brisko.Core.Util;
using Lexaloo.Board;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Store;

/// <summary>
/// Where the game shows ads: cards between two turns and at the start, banners below results, and scenes that give something.
/// Whoever wants to know what becomes of them hears <see cref="AdNotice"/> on the bus.
/// </summary>
public sealed partial class AdsManager
    : InjectableBaseWithModel<AdsManagerModel>,
        IAdsManager,
        IAdOnScreen,
        IPopupSource,
        IPausedManager,
        IEventSubscriber<AdNotice>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    private readonly Func<DravContext> _describePlayer;
    private readonly ConfigManager _config;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly IProtoDatabase _rows;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly RepeatedRequest _starting;
    private readonly EventSubscriptions _events = new();
    private readonly Observable<bool> _isDravSdkInitialized = new(false);
    private readonly Observable<bool> _isAdOpen = new(false);

    // What a player who has left had begun is of no use to the next one.
    private int _login;

    private long? _displayedSince;
    private bool _isNoAdsTracked;

    /// <param name="describePlayer">The one who is logged in.</param>
    /// <param name="throttling">Made later.</param>
    public AdsManager(
        DRAVManager dravManager,
        Func<DravContext> describePlayer,
        ConfigManager config,
        EconomyManager economy,
        ExvoManager experiments,
        Func<AdsThrottlingManager> throttling,
        IProtoDatabase rows,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (DravManager, _describePlayer) = (dravManager, describePlayer);
        (_config, _economy, _experiments, _rows) = (config, economy, experiments, rows);
        (_throttling, _isOnline) = (throttling, isOnline);
        // Somebody who begins without a connection has ads later.
        _starting = Own(new RepeatedRequest(isOnline, TryToStart));
        DravManager.Noticed += static notice => GameEventBus.Instance.Dispatch(notice);
        DravManager.OnCreditValidated += OnCreditValidated;
        DravManager.OnMakeTrackCall += AdsTaxonomy.TrackCall;
        DravManager.OnDidTrackImpressionData += static impression =>
            GameEventBus.Instance.Dispatch(
                new AdRevenueEvent(
                    "house",
                    impression.AdRevenueDetails.Revenue,
                    impression.AdRevenueDetails.CurrencyType
                )
            );
        _events.Add<AdNotice>(this);
        _events.Add<InventoryUpdatedEvent>(this);
        _isOnline.Changed += HandleConnection;
        Init(config, economy, experiments);
    }

    public DRAVManager DravManager { get; }

    /// <summary>Whether there are ads for the player who is logged in.</summary>
    public IReadOnlyObservable<bool> IsDravSdkInitialized => _isDravSdkInitialized;

    /// <summary>An ad has the screen to itself.</summary>
    public IReadOnlyObservable<bool> IsAdOpen => _isAdOpen;

    public bool WasShownJustNow =>
        _displayedSince is { } since
        && TimeUtil.Clock.GetElapsedTime(since).TotalSeconds
            <= _config.CurrentConfiguration.AdWarmLaunchThresholdSeconds;

    /// <summary>Whether others may learn of players, who then decide about it.</summary>
    public bool IsCmpEnabled => DravManager.IsInitialized && DravManager.Consent.CmpEnabled;

    /// <summary>Ends when the player has decided, or left it as it was.</summary>
    /// <returns>What went wrong, if anything did.</returns>
    public Task<string?> ShowCMPSettings() => DravManager.Consent.ShowConsentSettingsDialog(showCloseButton: true);

    public void OnEvent(AdNotice eventData)
    {
        if (eventData is { Moment: AdMoment.Loaded or AdMoment.Displayed, Args.LoadedAdDetails: { } ad })
            CrashReporter.AddMetadata($"last {eventData.Kind} {eventData.Moment}", $"{ad.SlotName} {ad.CreativeId}");
        switch (eventData.Kind)
        {
            case AdSlotType.Banner:
                TakeBanner(eventData);
                return;
            case AdSlotType.Interstitial:
                TakeCard(eventData);
                break;
            case AdSlotType.Prestitial:
                TakePrestitial(eventData);
                break;
            case AdSlotType.Rewarded:
                TakeScene(eventData);
                break;
            case AdSlotType.DynamicAdPlacement:
                TakeDap(eventData);
                break;
        }
        if (eventData.Moment is AdMoment.Loaded or AdMoment.FailedToLoad or AdMoment.Clicked or >= AdMoment.IconLoaded)
            return;
        _isAdOpen.Value = eventData.Moment == AdMoment.Displayed;
        _displayedSince = _isAdOpen.Value ? TimeUtil.Clock.GetTimestamp() : null;
        LeaveBreadcrumb(eventData);
    }

    /// <summary>Time without ads begins the moment it is bought, also on another device.</summary>
    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        UpdateBanner();
        if (_economy.IsNoAdsProductsUpdated == NoAdsInfoState.None)
            return;
        if (_economy.IsNoAdsProductsUpdated == NoAdsInfoState.New || !_isNoAdsTracked)
            AdsTaxonomy.TrackNoAdsProducts(_economy);
        _isNoAdsTracked = true;
    }

    protected override Task DoLogin()
    {
        // What has loaded speaks the earlier language.
        SessionEvents.Add<FontChangedEvent>(Begin);
        Begin();
        return Task.CompletedTask;
    }

    protected override void DoLogout() => Leave();

    protected override void Dispose(bool disposing)
    {
        _events.End();
        _isOnline.Changed -= HandleConnection;
        // Screens go after it, and none hands its banner on to another.
        _layouts.Clear();
        DravManager.Dispose();
        base.Dispose(disposing);
    }

    private void Begin()
    {
        Leave();
        _starting.Begin().DoNotAwait(Log<AdsManager>.Instance);
    }

    private async Task<bool> TryToStart()
    {
        var login = _login;
        var hasStarted = await DravManager.InitializeSDKWithDravContext(_describePlayer());
        if (login != _login)
            return false;
        if (!hasStarted)
        {
            _prestitialAnswer.TrySetResult();
            return false;
        }
        AdsTaxonomy.TrackDravInitialized();
        _isDravSdkInitialized.Value = true;
        LoadCard();
        LoadPrestitial();
        UpdateBanner();
        return true;
    }

    private void Leave()
    {
        _login++;
        _isDravSdkInitialized.Value = false;
        _isNoAdsTracked = false;
        _displayedSince = null;
        _isAdOpen.Value = false;
        LeaveBanner();
        LeavePrestitial();
        DravManager.Stop();
        EndCard();
        EndSceneLoad(isLoaded: false);
        EndScene(null);
    }

    // What players have earned without a connection comes as soon as it is back.
    private void HandleConnection(object? sender, EventArgs? e)
    {
        if (_isOnline.Value)
            DravManager.Resume();
    }

    /// <summary>That of a kind of ads; without one there are none.</summary>
    private string FindSlot(string kind) => _rows.GetSetting($"Drav{kind}AdName")?.StringValue ?? "";

    // Crashes come more often while an ad is shown.
    private static void LeaveBreadcrumb(AdNotice notice) =>
        CrashReporter.LeaveBreadcrumb(
            $"{notice.Kind} {notice.Moment}",
            new Dictionary<string, object?>
            {
                ["impression id"] = notice.Args.ImpressionId,
                ["surface"] = notice.Args.SurfaceName,
            }
        );
}
