using Brisko.Core.QLogger;

namespace Brisko.Ads.Engine;

/// <summary>
/// Through which the app has its ads. The ad server says who runs them: this engine, or the device. Each player begins anew.
/// </summary>
public sealed partial class DRAVManager : IDisposable
{
    public const string SdkVersion = "13.0.1";

    private readonly AdPlatform _platform;
    private readonly ImpressionStorage _impressions;
    private AdsRunnerBase? _runner;

    // What the last player had begun is of no use to the next one.
    private int _start;

    public DRAVManager(AdPlatform platform)
    {
        _platform = platform;
        _impressions = new(platform.Preferences);
        Consent = new(platform.ConsentPlatform, platform.Preferences);
        Consent.ConsentChanged += statuses => _runner?.SetGdprConsent(statuses);
        BannerAds = new(slot => Listen(Runner.CreateBannerAd(slot, place: null)));
        InterstitialAds = new(slot =>
            Listen(Runner.CreateInterstitialAd(slot), AdSlotType.Interstitial, InterstitialAds!)
        );
        PrestitialAds = new(slot => Listen(Runner.CreatePrestitialAd(slot), AdSlotType.Prestitial, PrestitialAds!));
        RewardedAds = new(slot => Listen(Runner.CreateRewardedAd(slot), AdSlotType.Rewarded, RewardedAds!));
        DAPs = new(slot => Listen(Runner.CreateDynamicAdPlacement(slot)));
        CustomContentLoaders = new(slot => Runner.CreateCustomContentLoader(slot));
    }

    /// <summary>An ad was seen.</summary>
    public event Action<AdImpressionData>? OnDidTrackImpressionData;

    /// <summary>The ad server has said what the player gets for an ad.</summary>
    public event Action<Credit, CreditAnswer>? OnCreditValidated;

    /// <summary>The device's own ads want something counted.</summary>
    public event Action<TrackContext>? OnMakeTrackCall;

    /// <summary>Whether there are ads.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Whether the ad server may choose this engine. Else the device's own ads run.</summary>
    public bool IsImplementationExperimentationEnabled { get; set; } = true;

    public ConsentManager Consent { get; }

    /// <summary>None where the device's own ads run.</summary>
    public IAdFactory? AdFactory => _runner?.AdFactory;

    /// <summary>What runs the ads; none before the start.</summary>
    public DravInitializedResult? InitializedResult => _runner?.InitializedResult;

    private AdsRunnerBase Runner =>
        _runner ?? throw new InvalidOperationException("There are no ads before the start.");

    /// <summary>Begins for a player, in place of the last one.</summary>
    /// <returns>Whether there are ads now.</returns>
    public async Task<bool> InitializeSDKWithDravContext(DravContext context)
    {
        Stop();
        var start = _start;
        if (context.AppId == "" || context.AppVersion == "")
            return End("An app without an id or a version has no ads.");
        var storage = new ClientStorage(_platform.Preferences);
        var server = new AdServer(
            _platform.Web,
            _platform.Address,
            context.UserContext,
            new(_platform.Device, context.AppVersion, storage, _platform.FindLanguage),
            storage
        );
        var answer = IsImplementationExperimentationEnabled ? await server.GetConfig() : [];
        if (start != _start)
            return false;
        if (answer is null)
            return End("The ad server doesn't say who runs the ads.");
        var configuration = AdEntityMapper.ToConfiguration(answer);
        var runner = _runner =
            configuration.Type == InitializationConfiguration.Implementation.UniDrav
                ? new UniDravAdsRunner(_platform, configuration, context, server, Consent)
                : new AdsRunner(_platform.NativeLayer, _platform.Device, context, Consent);
        runner.DidTrackImpressionData += impression =>
        {
            _impressions.Save(impression);
            OnDidTrackImpressionData?.Invoke(impression);
        };
        runner.MakeTrackCall += context => OnMakeTrackCall?.Invoke(context);
        runner.CreditValidated += (credit, validated) => OnCreditValidated?.Invoke(credit, validated);
        var problem = await runner.Start();
        if (start != _start)
            return false;
        if (problem is not null)
            return End(problem);
        await Consent.Begin(
            AdEntityMapper.ToConsent(answer),
            context.UserContext.PlayerId ?? "",
            AdFactory?.ReportService
        );
        if (start != _start)
            return false;
        foreach (var (key, value) in Consent.Attributes)
            context.UserContext.TargetingParameters[key] = value;
        return End("");
    }

    /// <summary>There are no ads until the next start.</summary>
    public void Stop()
    {
        _start++;
        IsInitialized = false;
        BannerAds.Clear();
        InterstitialAds.Clear();
        PrestitialAds.Clear();
        RewardedAds.Clear();
        DAPs.Clear();
        CustomContentLoaders.Clear();
        _runner?.Dispose();
        _runner = null;
    }

    /// <summary>The engine itself, or the device.</summary>
    public string RunnerName => _runner?.GetType().Name ?? "";

    public bool HasNativeAds => _runner is AdsRunner;

    public bool IsPaused => _runner?.Paused == true;

    public void Pause() => _runner?.Pause();

    public void Resume() => _runner?.Resume();

    /// <returns>The last one that was seen, also before this start.</returns>
    public AdImpressionData? GetLastBannerImpression() => _impressions.Find(isBanner: true);

    /// <returns>The last one that was seen, also before this start.</returns>
    public AdImpressionData? GetLastFullScreenImpression() => _impressions.Find(isBanner: false);

    public void Dispose() => Stop();

    private bool End(string problem)
    {
        IsInitialized = problem == "";
        if (!IsInitialized)
        {
            Log<DRAVManager>.Warn("There are no ads: {0}", problem);
            Stop();
        }
        return IsInitialized;
    }
}
