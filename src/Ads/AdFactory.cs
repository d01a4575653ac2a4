/*
 * Makes the controllers for interstitial, prestitial, rewarded and banner slots and gives them the
 * same server, reports, layer and consent. The first three also share one credit queue and one
 * source of random numbers. What a controller tracks as an impression comes back through the
 * callback made in Parameters and leaves as DidTrackImpressionData. Start starts the queue before
 * it reports the session.
 */
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

public sealed class AdFactory(
    InitializationConfiguration configuration,
    AdServer server,
    ReportService reports,
    PreferencesBase preferences,
    IAdLayer layer,
    ConsentManager consent,
    Random random
) : IAdFactory
{
    /// <summary>
    /// One table for the prestitial controllers made here, so its times outlast a single
    /// controller.
    /// </summary>
    private readonly Dictionary<string, DateTimeOffset> _nextPrestitials = [];

    /// <summary>An ad was seen.</summary>
    public event Action<AdImpressionData>? DidTrackImpressionData;

    public IReportService ReportService => reports;

    public IncentivizedCreditQueue IncentivizedCreditQueue { get; } = new(server, reports, configuration, preferences);

    public void Start()
    {
        IncentivizedCreditQueue.Start();
        reports.Report(ReportEvent.Make("mobileSessionStart", []), shouldFlush: true);
    }

    public InterstitialAd CreateInterstitialAd(string slotName) =>
        new InterstitialController(Parameters(slotName, AdSlotType.Interstitial), IncentivizedCreditQueue, random);

    public PrestitialAd CreatePrestitialAd(string slotName) =>
        new PrestitialController(
            Parameters(slotName, AdSlotType.Prestitial),
            IncentivizedCreditQueue,
            random,
            _nextPrestitials
        );

    public RewardedAd CreateRewardedAd(string slotName) =>
        new RewardedController(Parameters(slotName, AdSlotType.Rewarded), IncentivizedCreditQueue, random);

    public BannerAd CreateBannerAd(string slotName, BannerPlace? place = null) =>
        new BannerController(
            Parameters(slotName, AdSlotType.Banner),
            place ?? new(layer.BannerSize, BannerPosition.Bottom)
        );

    public void Dispose()
    {
        // The queue was given the report service, so it ends while that still exists.
        IncentivizedCreditQueue.Dispose();
        reports.Dispose();
    }

    /// <summary>
    /// The event is read when an impression comes, so handlers added after the controller was made
    /// are called too.
    /// </summary>
    private AdControllerParameters Parameters(string slotName, AdSlotType type) =>
        new(slotName, type, configuration, server, reports, layer, consent, item =>
            DidTrackImpressionData?.Invoke(new(AdImpressionDetails.Of(item), AdRevenueDetails.Of(item)))
        );
}
