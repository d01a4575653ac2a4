/*
 * Wires the ad engine together and brings it up. The constructor builds the reporting and the
 * factory that shares it, and passes the factory's events for impressions and validated credits on
 * to Track and Tell. Start then starts the factory, lets the platform's mediator initialize, and
 * records and reports the outcome. Ads of each kind come from the factory, while GDPR consent goes
 * to the mediator alone.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>Runs the ads by this engine. Where others bring ads too, a mediator asks them.</summary>
public sealed class UniDravAdsRunner : AdsRunnerBase
{
    private readonly AdPlatform _platform;
    private readonly InitializationConfiguration _configuration;
    private readonly DravContext _context;
    private readonly AdFactory _factory;

    public UniDravAdsRunner(
        AdPlatform platform,
        InitializationConfiguration configuration,
        DravContext context,
        AdServer server,
        ConsentManager consent
    )
    {
        (_platform, _configuration, _context) = (platform, configuration, context);
        var reports = new ReportService(
            server,
            configuration,
            platform.HeartBeat,
            platform.CanReport,
            platform.OpenReports
        );
        _factory = new(configuration, server, reports, platform.Preferences, platform.Layer, consent, platform.Random);
        _factory.DidTrackImpressionData += Track;
        _factory.IncentivizedCreditQueue.Validated += Tell;
    }

    public override IAdFactory AdFactory => _factory;

    private IMediator Mediator => _platform.Mediator;

    /// <summary>
    /// Null means success. If the mediator returns an error, that text is handed back at once, so
    /// InitializedResult isn't assigned and neither of the two later reports is sent.
    /// </summary>
    public override async Task<string?> Start()
    {
        var start = TimeUtil.Clock.GetTimestamp();
        var reports = _factory.ReportService;
        // This and the configuration report come before the mediator is awaited, so they happen
        // even when it fails.
        _factory.Start();
        reports.ReportInitializedConfig(_configuration, Mediator.Name);
        if (await Mediator.Initialize(FindNetworksToDisable()) is { } error)
            return error;
        // The time covers the factory's start as well as the mediator's. The last argument lists
        // experiments, such as "a:x;b:y" for settings a and b with the variants x and y.
        InitializedResult = new(
            Mediator.Name,
            TimeUtil.Clock.GetElapsedTime(start),
            Mediator.GetAdsNetworkInfo(),
            string.Join(';', _configuration.Configurations.Select(Describe).OfType<string>())
        );
        reports.ReportInitialized(Mediator.Name, _context.AppVersion);
        reports.ReportInitializedDetails(
            $"{_platform.Device.Manufacturer}:{_platform.Device.DeviceModel}",
            InitializedResult.ExvoAssignments
        );
        return null;
    }

    public override void Resume() => _factory.IncentivizedCreditQueue.Start();

    public override BannerAd CreateBannerAd(string slotName, BannerPlace? place) =>
        _factory.CreateBannerAd(slotName, place);

    public override InterstitialAd CreateInterstitialAd(string slotName) => _factory.CreateInterstitialAd(slotName);

    public override PrestitialAd CreatePrestitialAd(string slotName) => _factory.CreatePrestitialAd(slotName);

    public override RewardedAd CreateRewardedAd(string slotName) => _factory.CreateRewardedAd(slotName);

    public override void SetGdprConsent(IReadOnlyDictionary<string, bool> statuses) =>
        Mediator.SetGdprConsent(statuses);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _factory.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Null for a setting that isn't a dictionary or has no variant; OfType in Start drops those,
    /// so plain settings leave no empty entries between the semicolons.
    /// </summary>
    private static string? Describe(KeyValuePair<string, object?> setting) =>
        setting.Value is Members experiment && CollectionsUtil.GetString(experiment, "variant") is { } variant
            ? $"{setting.Key}:{variant}"
            : null;

    /// <summary>
    /// The setting holds a switch and a JSON text that maps mediators to networks to their
    /// settings. For a mediator "house", {"house":{"a":{"enabled":false},"b":{}}} gives just "a",
    /// as a network without "enabled" counts as on. If the switch is off, the text isn't a
    /// dictionary or this mediator isn't in it, the list is empty.
    /// </summary>
    private List<string> FindNetworksToDisable()
    {
        var assignment = _configuration.GetConfig<Members>("drav_network_init", null) ?? [];
        return
            CollectionsUtil.GetBool(assignment, "enabled")
            && Json.Deserialize(CollectionsUtil.GetString(assignment, "json")) is Members mediators
            && CollectionsUtil.GetDictionary(mediators, Mediator.Name) is { } networks
            ?
            [
                .. networks
                    .Where(static network =>
                        network.Value is Members settings && !CollectionsUtil.GetBool(settings, "enabled", true)
                    )
                    .Select(static network => network.Key),
            ]
            : [];
    }
}
