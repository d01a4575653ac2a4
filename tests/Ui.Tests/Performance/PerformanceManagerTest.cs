/*
 * Checks what the performance manager reports and when it keeps silent. The app is built with a
 * manager whose log service is a recording one, so log entries can be read from memory, while
 * metrics are caught through the LogNewMetric event of the shared state. One test steers reporting
 * through an experiment result, the others feed frame times and look at the metrics that come out.
 */
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Brisko.Plenk.Services.Log;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Clock = Lightbox.Clock;

namespace Lexaloo.Tests;

public sealed class PerformanceManagerTest : IDisposable
{
    private static readonly string Experiment = ExvoOptimizations.PerformanceTracking.Name;

    private readonly RecordedLog _log = new();
    private readonly Reports _reports = new();
    private readonly TestApp _app;

    /// <summary>
    /// The manager is added by hand so that it gets the recording log service; its other services
    /// come from the app's own root.
    /// </summary>
    public PerformanceManagerTest() =>
        _app = new TestApp(table =>
        {
            table.AddAllBelowFeatures();
            table.Add(root => new PerformanceManager(
                root.Plenk.Get<AnalyticsService>(),
                root.Plenk.Get<SharedState>(),
                root.Plenk.Get<TelemetryHandleFactory>(),
                _reports,
                root.ExvoManager,
                new AppInfo()
            ));
        });

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    /// <summary>
    /// Null means that there is no result for the experiment, and then reporting is on. Only an
    /// explicit "false" turns it off.
    /// </summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData("true", 1)]
    [InlineData("false", 0)]
    public void How_the_game_runs_is_told_unless_the_back_end_does_not_want_it(string? choice, int reports)
    {
        var experiments = _app.Get<ExvoManager>();
        _ = _app.Get<PerformanceManager>();
        // The result can be put in once the experiments are initialized, and it has to be there
        // before Play leads on to NetworkDataAvailable.
        _app.Until(() => experiments.IsInitialized.Value);
        if (choice is not null)
            experiments.Model.Results[Experiment] = new ExvoResult(
                Experiment,
                "chosen",
                new Dictionary<string, string> { ["enabled"] = choice, ["network_telemetry_enabled"] = choice }
            );
        _app.Play();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        // The default of -1 tells a preference that was never written from one that was set to 0.
        Assert.Equal(reports, _app.Preferences.GetInt(TelemetryHandleFactory.IsMetricFireEnabledPref, -1));
        _app.Get<PerformanceManager>().LogToSplunk("LoadingInfo", new() { ["TimedOut"] = false });
        // Other entries may be logged too, so only those with an app version are counted.
        Assert.Equal(reports, _reports.All.Count(report => report.Entry.ContainsKey("appVersion")));
    }

    [Fact]
    public void Measures_say_what_the_game_aimed_at()
    {
        var metrics = new List<PerformanceMetric>();
        _ = _app.Get<PerformanceManager>();
        _app.Kit<SharedState>().LogNewMetric += metrics.Add;
        var analytics = _app.Kit<AnalyticsService>();
        _app.Kit<IApplicationLifecycleProducer>().Start();
        analytics.SetPhase(GamePhase.InGame, "");
        analytics.TrackFrameTime(20);
        analytics.CalculateFrameTimesAndSendImmediate();
        // Needed because Assert.All also passes on an empty list.
        Assert.NotEmpty(metrics);
        Assert.All(metrics, metric => Assert.Equal(60, metric.Fields["targetFPS"]));
    }

    /// <summary>
    /// Two frames must not count: one drawn while the clock stands still and one that lasts eight
    /// hours, as after a long sleep. As nothing else was measured, TellFrames has nothing to tell.
    /// </summary>
    [Fact]
    public void Only_frames_that_somebody_sees_tell_whether_the_device_is_slow()
    {
        var performance = _app.Get<PerformanceManager>();
        GameEventBus.Instance.Dispatch(new DidNavigateEvent(new(new() { Root = NavigationRoot.App }), null));
        var metrics = new List<PerformanceMetric>();
        _app.Kit<SharedState>().LogNewMetric += metrics.Add;
        _app.Kit<IApplicationLifecycleProducer>().Start();
        Clock.Scale = 0;
        _app.Stage.Frame(TimeSpan.FromSeconds(0.25));
        performance.Update();
        Clock.Scale = 1;
        _app.Stage.Frame(TimeSpan.FromHours(8));
        performance.Update();
        performance.TellFrames();
        Assert.Empty(metrics);
    }

    /// <summary>
    /// Keeps log entries for the tests and drops metrics, which the tests read from the shared
    /// state instead.
    /// </summary>
    private sealed class Reports : LogServiceBase
    {
        public List<LogEntry> All { get; } = [];

        public override void Log(LogEntry entry) => All.Add(entry);

        public override void LogPerformance(PerformanceMetric metric) { }
    }
}
