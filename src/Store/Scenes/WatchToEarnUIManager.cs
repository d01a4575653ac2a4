using Brisko.Core.Tasks;
using Brisko.Schedulers;
using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>
/// Lets players watch a short scene and gives them what the place where it was offered promises. All features offer
/// scenes through it.
/// </summary>
public sealed partial class WatchToEarnUIManager
    : InjectableBaseWithModel<WatchToEarnUIModel>,
        IFeatureCarouselFeature,
        IPopupSource,
        ISceneOffers,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private readonly AdsManager _ads;
    private readonly ConfigManager _config;
    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly DialogManager _dialogs;
    private readonly RewardsUIManager _shows;
    private readonly RewardsManager _rewards;
    private readonly IRewardedAdsService _service;
    private readonly Func<ICompliancePortal?> _privacy;
    private readonly Func<TapjoyOfferwallUIManager> _offerwall;
    private readonly Func<PopupEventsTriggersManager?> _moments;
    private readonly Observable<bool> _isInProgress = new(false);

    /// <param name="privacy">Made later.</param>
    public WatchToEarnUIManager(
        AdsManager ads,
        ConfigManager config,
        ExvoManager experiments,
        EconomyManager economy,
        DialogManager dialogs,
        RewardsUIManager shows,
        RewardsManager rewards,
        RemoteStorageManager remoteStorage,
        IRewardedAdsService service,
        Func<ICompliancePortal?> privacy,
        Func<TapjoyOfferwallUIManager> offerwall,
        Func<PopupEventsTriggersManager?> moments,
        Scheduler scheduler
    )
    {
        (_ads, _config, _experiments, _economy, _dialogs) = (ads, config, experiments, economy, dialogs);
        (_shows, _rewards, _service, _midnight) = (shows, rewards, service, new Alarm(scheduler));
        (_privacy, _offerwall, _moments) = (privacy, offerwall, moments);
        _remote = remoteStorage.Facade<RemoteStorageModel.WatchToEarn>();
        _ads.CreditSettled += TakeCredit;
        Init(ads, config, experiments, economy, dialogs, shows, rewards, remoteStorage);
    }

    /// <summary>To be told where a scene is offered.</summary>
    public void ReportSurfaced(WatchToEarnSurfacingPoint point) => _ads.ReportSurfaced(point);

    /// <returns>Shows a scene and what it gives; none when there is none at the place today.</returns>
    public Action? FindOffer(WatchToEarnSurfacingPoint point) =>
        IsValid(point)
            ? () => ShowWatchToEarn(point, shouldShowRewardDialog: true).DoNotAwait(Log<WatchToEarnUIManager>.Instance)
            : null;

    /// <param name="shouldShowRewardDialog">Else whoever asks shows himself what it gave.</param>
    /// <returns>Whether the player has seen the whole scene, now or before.</returns>
    public async Task<bool> ShowWatchToEarn(WatchToEarnSurfacingPoint point, bool shouldShowRewardDialog)
    {
        if (IsOwed(point))
            return true;
        _ads.ReportSurfaceClicked(point);
        if (_isInProgress.Value)
        {
            Log<WatchToEarnUIManager>.Warn("watch-to-earn requested when there is already a watch-to-earn in progress");
            return false;
        }
        if (_privacy()?.HasOptedOutOfSale == true)
        {
            WatchToEarnTaxonomy.TrackWatchToEarnPrecacheFailedByCCPA();
            _dialogs.SpawnStandardDialog("optedOutOfCCPADialog");
            return false;
        }
        if (!IsValid(point))
        {
            Log<WatchToEarnUIManager>.Warn("watch-to-earn requested when activation should have been hidden");
            return false;
        }
        using (_isInProgress.Begin(() => Load().DoNotAwait(Log<WatchToEarnUIManager>.Instance)))
        {
            if (await Watch(point) is not { } impressionId)
                return false;
            var grant = Grant(impressionId, point);
            if (GivingPoints.Contains(point))
                grant.DoNotAwait(Log<WatchToEarnUIManager>.Instance);
            else
                await grant.WrapWithLoadingPage(_dialogs);
        }
        if (shouldShowRewardDialog)
            await ClaimRewardAndShowDialog(point);
        return true;
    }

    protected override void InitializeDefaults() =>
        (_lastPoint, _lastSuccess, _settled.Value, _granting) = (WatchToEarnSurfacingPoint.Universal, 0, null, null);

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add(Prepare, _ads.IsDravSdkInitialized);
        AwaitMidnight();
    }

    protected override Task DoLogin()
    {
        UpdateCard();
        return Task.CompletedTask;
    }

    protected override void DeInitializeBeforeModelReset() => _midnight.Cancel();

    /// <summary>Has a scene ready before the player wants one.</summary>
    private void Prepare()
    {
        if (!_ads.IsDravSdkInitialized.Value || !IsFeatureEnabled || _privacy()?.HasOptedOutOfSale == true)
            return;
        WatchToEarnTaxonomy.TrackWatchToEarnInitialization(enabled: true);
        Load().DoNotAwait(Log<WatchToEarnUIManager>.Instance);
    }

    /// <summary>Right after a start what shows scenes may still be on its way.</summary>
    private async Task<bool> Load()
    {
        await _ads.IsDravSdkInitialized.WhenValueIsTrueAsync();
        WatchToEarnTaxonomy.TrackWatchToEarnPrecacheSucceeded();
        var isReady = await _ads.PrecacheRewardedAd();
        WatchToEarnTaxonomy.TrackWatchToEarnAdAvailable(isReady);
        return isReady;
    }

    /// <returns>The scene that was seen to its end.</returns>
    private async Task<string?> Watch(WatchToEarnSurfacingPoint point)
    {
        var wasReady = _ads.IsRewardedAdLoaded();
        WatchToEarnTaxonomy.TrackWatchToEarnAdRequested(point, wasReady);
        if (!wasReady)
            await Task.WhenAny(Load(), TaskUtil.Delay(Patience)).WrapWithLoadingPage(_dialogs);
        if (!_ads.IsRewardedAdLoaded())
        {
            TellOfNone(point);
            return null;
        }
        if (await _ads.ShowRewardedAd(point) is not { } ended)
        {
            WatchToEarnTaxonomy.TrackWatchToEarnAdFailedToLaunch(point);
            return null;
        }
        WatchToEarnTaxonomy.TrackWatchToEarnAdFinished(point);
        WatchToEarnTaxonomy.TrackWatchToEarnAdClosed(point, ended.DidReceiveCredit, ended.ImpressionId);
        if (!ended.DidReceiveCredit)
            return null;
        RecordViewAt(point);
        Remember(ended.ImpressionId, point);
        return ended.ImpressionId;
    }

    private void TellOfNone(WatchToEarnSurfacingPoint point)
    {
        Log<WatchToEarnUIManager>.Info("There is no scene to show");
        // The meter lies on the board, and nothing else leads to it today.
        if (point == WatchToEarnSurfacingPoint.WordStrengthMeter)
            _dialogs.CloseAllEligibleDialogs(animateOut: true);
        _dialogs.SpawnStandardDialog(
            point is WatchToEarnSurfacingPoint.WordStrengthMeter or WatchToEarnSurfacingPoint.CasualGameEvent
                ? "noFeatureSpecificAdsAvailableDialog"
                : "adsAvailableDialog"
        );
        // The player is asked to try it again.
        if (point == WatchToEarnSurfacingPoint.FeatureCarousel)
            SetFeatureCarouselClick(0);
    }
}
