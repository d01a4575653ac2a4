using Brisko.Core.Platform;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Metrics.UserAcquisition;
using Brisko.Plenk.Services.EXVO;
using Brisko.Plenk.Services.Log;
using Lexaloo.Tests.Services.Purchases;

namespace Lexaloo.Tests.Services.Attribution;

public sealed class UATrackerTest
{
    private const string Toggles = "all_games_mmp_config";

    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();
    private readonly Experiments _experiments = new();
    private readonly Library _library = new();
    private readonly Entries _logged = new();

    public UATrackerTest()
    {
        TimeUtil.Clock = _time;
        TaskUtil.SetThreadDispatcherFactory(() => new ImmediateThreadDispatcher());
        _experiments.Variables[Toggles] = ("appsflyer_enabled", "true");
        _experiments.Variables["all_games_plenk_ua_config"] = ("debug_log_level", "WARN");
        _experiments.Variables["all_games_ua_compliance"] = ("enableCMPConsent", "true");
    }

    private IEnumerable<string> Events => _library.Calls.Where(static call => call.StartsWith("event"));

    [Fact]
    public void The_library_hears_of_all_once_there_are_a_player_and_a_permission()
    {
        using var tracker = Make("1.0");
        tracker.StartTrackingSession();
        Assert.Empty(_library.Calls);
        _library.Initialized = new TaskCompletionSource();
        tracker.Enable();
        tracker.OnLeveledUp("3");
        Assert.True(tracker.TrackPurchase("EUR", 1.5, new TransactionInfo("GPA.1", "receipt")));
        Assert.False(tracker.TrackPurchase("EUR", 0, new TransactionInfo("GPA.1", "receipt")));
        Assert.Empty(Events);

        _library.Initialized.SetResult();
        Assert.Equal(["initialize", "consent False", "start"], _library.Calls.Take(3));
        Assert.Equal(
            [
                "event af_app_open UASDKVersion=2024.2.0",
                "event af_level_achieved af_level=3",
                "event af_purchase af_currency=EUR af_revenue=1.5 af_receipt_id=GPA.1",
                $"event af_dau client_device_ts={TimeUtil.CurrentTimestamp()}",
                "event appsflyer_device_tracking",
            ],
            Events
        );
    }

    [Fact]
    public void A_network_that_may_not_measure_hears_of_nothing()
    {
        _experiments.Variables[Toggles] = ("appsflyer_enabled", "FALSE");
        using var tracker = Begin("1.0");
        Assert.True(tracker.TrackLogin());
        Assert.Empty(_library.Calls);

        // The last word holds when nobody says anything.
        _experiments.Variables.Remove(Toggles);
        using var next = Begin("1.0");
        _time.Advance(TimeSpan.FromSeconds(7));
        Assert.Empty(_library.Calls);
        Assert.Equal(1 + 4, _experiments.Asked.Count(static name => name == Toggles));
        Assert.Equal(["warn", "warn", "warn", "error"], _logged.Levels);
    }

    [Fact]
    public void An_update_is_told_once()
    {
        foreach (
            var (version, isUpdate) in (ReadOnlySpan<(string, bool)>)[("1.0", false), ("1.1", true), ("1.1", false)]
        )
        {
            _library.Calls.Clear();
            using var tracker = Begin(version);
            Assert.Equal(isUpdate, Events.Contains("event af_update"));
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    [InlineData(5, false)]
    [InlineData(7, true)]
    [InlineData(9999, true)]
    [InlineData(10000, false)]
    public void Accounts_of_tests_have_no_name_there(long range, bool isTold) =>
        Assert.Equal(isTold, AppsFlyerTrackerStrategy.IsValid(new Vrid(range * 10_000_000_000 + 5)));

    private UATracker Begin(string version)
    {
        var tracker = Make(version);
        tracker.Enable();
        tracker.StartTrackingSession();
        return tracker;
    }

    private UATracker Make(string version)
    {
        var device = new DeviceInfoDefault();
        var logger = new UALogger(new UARemoteConfigProvider(_experiments, device, version), _logged, device, version);
        var strategy = new AppsFlyerTrackerStrategy(
            new AppsFlyerWrapper(_library, new UAComplianceRemoteConfigProvider(_experiments), logger),
            new AppsFlyerSettings("key", "", "7", version),
            new SilentTrackService(),
            new StandInClient(),
            device,
            logger
        );
        return new UATracker(
            _preferences,
            new UATrackerSettings(version),
            new MMPToggleConfigAdapter(_experiments),
            [strategy],
            logger
        );
    }

    private sealed class Library : IAppsFlyerSdk
    {
        public void SendAdRevenue(string network, double revenue, string currency) { }

        public List<string> Calls { get; } = [];

        public TaskCompletionSource? Initialized { get; set; }

        public string DeviceId => "device";

        public Task Initialize(AppsFlyerSettings settings)
        {
            Calls.Add("initialize");
            return Initialized?.Task ?? Task.CompletedTask;
        }

        public void SetConsent(bool isGdprUser) => Calls.Add($"consent {isGdprUser}");

        public void Start() => Calls.Add("start");

        public void SetCustomerUserId(string? id) { }

        public void SetAdditionalData(IReadOnlyDictionary<string, string?> data) { }

        public void SendEvent(string eventName, IReadOnlyDictionary<string, string?> values) =>
            Calls.Add(string.Join(' ', ["event", eventName, .. values.Select(static one => $"{one.Key}={one.Value}")]));
    }

    private sealed class Experiments : EXVOServiceBase
    {
        public Dictionary<string, (string Name, string Value)> Variables { get; } = [];

        public List<string> Asked { get; } = [];

        public override Task<AssignmentsResult> Assignments(
            IEnumerable<string> experiments,
            IReadOnlyDictionary<string, string>? attributes = null,
            Vrid? user = null,
            EXVOEnvironment environment = EXVOEnvironment.Production,
            bool includeGamewideExperiments = false,
            string? appId = null,
            Snid? snid = null,
            string? userId = null,
            string? clientIp = null
        )
        {
            Asked.AddRange(experiments);
            var known = experiments.Where(Variables.ContainsKey);
            return Task.FromResult(new AssignmentsResult(known.ToDictionary(static name => name, Assign)));
        }

        private EXVOAssignmentResult Assign(string name)
        {
            var (variable, value) = Variables[name];
            return new(name, "all", new Dictionary<string, string> { [variable] = value }, null);
        }
    }

    private sealed class Entries : LogServiceBase
    {
        public List<string> Levels { get; } = [];

        public override void Log(LogEntry entry) => Levels.Add(entry.Level);

        public override void LogPerformance(PerformanceMetric metric) { }
    }
}
