using Brisko.Core.Util;
using Brisko.Metrics.UserAcquisition;
using Brisko.Plenk.Services.EXVO;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class InstallTrackerManagerTest : IDisposable
{
    private readonly List<string> _told = [];
    private readonly AgeGate _gate = new();
    private readonly TestApp _app;

    public InstallTrackerManagerTest() =>
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddAttribution()
                .Add(_ => _gate)
                .Add(root => new FirebaseAnalyticsManager(root.UserManager, new Service(_told)))
                .Add(root => new UATrackerManager(MakeTracker(root), new Library()))
        );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_is_old_enough_is_told_of_with_all_that_he_did_before()
    {
        Play();
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(100, 91));
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(91, 200));
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(200, 180));
        _app.Run(1);
        Assert.Empty(_told);

        _gate.Passed.SetResult();
        _app.Until(() => _told.Contains("network Coins_Out_20"));
        Assert.Equal(
            ["Coins_Out_10", "Coins_Out_20", "Login", "app_open"],
            _told
                .Where(static one => one.StartsWith("service"))
                .Select(static one => one.Split(' ')[1])
                .Order(StringComparer.Ordinal)
        );
        Assert.Single(_told, static one => one == "network af_complete_registration");
    }

    [Theory]
    [InlineData(6, "appsflyer_link_a", false, null)]
    [InlineData(7, "appsflyer_link_a", false, "Reacts_7to14D")]
    [InlineData(15, "appsflyer_link_a", false, "Reacts_15to30D")]
    [InlineData(30, "appsflyer_link_a", false, "Reacts_over30D")]
    [InlineData(30, "appsflyer_link_a", true, null)]
    [InlineData(30, "mail", false, null)]
    public void Who_comes_back_by_an_advertisement_is_told_of(int days, string phylum, bool isUntracked, string? told)
    {
        _gate.Passed.SetResult();
        Play();
        _app.Until(() => _told.Contains("network AppOpen"));
        _told.Clear();
        _app.Get<UserManager>().CurrentUser!.ReactivatedTimestamp = TimeUtil.CurrentTimestamp() - days * 86_400;
        _app.Get<InstallTrackerManager>()
            .PostProcessDeepLink(new DeepLinkParameters { LxPhylum = phylum, LxNoTracking = isUntracked });
        Assert.Equal(told is null ? [] : [$"network {told}"], _told);
    }

    private UATracker MakeTracker(ModelRoot root)
    {
        var tracker = new UATracker(
            root.Plenk.Get<PreferencesBase>(),
            new UATrackerSettings("1"),
            new MMPToggleConfigAdapter(root.Plenk.Get<EXVOServiceBase>()),
            [new Network(_told)],
            root.Plenk.Get<UALogger>()
        );
        tracker.StartTrackingSession();
        return tracker;
    }

    private void Play()
    {
        _ = _app.Get<InstallTrackerManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }

    private sealed class AgeGate : IAgeGateManager
    {
        public TaskCompletionSource Passed { get; } = new();

        public Task HasPassedAgeGate => Passed.Task;

        public Task<bool> ShouldShowAgeGateAsync() => Task.FromResult(true);
    }

    private sealed class Service(List<string> told) : IFirebaseAnalytics
    {
        public Task<bool> InitFirebase() => Task.FromResult(true);

        public void LogEvent(string eventName, IReadOnlyDictionary<string, string?> eventData) =>
            told.Add($"service {eventName}");

        public void SetUserId(string userId) { }
    }

    private sealed class Network(List<string> told) : TrackerStrategyBase
    {
        public override event Action<string>? OnTrackEventStarted;

        public override bool StartTrackingSession() => true;

        public override bool HasCustomEventDefinition(string eventName) => true;

        public override bool TrackEvent(UAEventParams trackEvent)
        {
            told.Add($"network {trackEvent.EventName}");
            OnTrackEventStarted?.Invoke(trackEvent.EventName);
            return true;
        }

        public override void Dispose() { }
    }

    private sealed class Library : IAppsFlyerSdk
    {
        public void SendAdRevenue(string network, double revenue, string currency) { }

        public string DeviceId => "device";

        public Task Initialize(AppsFlyerSettings settings) => Task.CompletedTask;

        public void SetConsent(bool isGdprUser) { }

        public void Start() { }

        public void SetCustomerUserId(string? id) { }

        public void SetAdditionalData(IReadOnlyDictionary<string, string?> data) { }

        public void SendEvent(string eventName, IReadOnlyDictionary<string, string?> values) { }
    }
}
