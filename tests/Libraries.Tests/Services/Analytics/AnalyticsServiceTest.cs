using Brisko.Core;
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Log;
using Brisko.Plenk.Services.Track;
using Lexaloo.Tests.Kit;

namespace Lexaloo.Tests.Services.Analytics;

public sealed class AnalyticsServiceTest : IDisposable
{
    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();
    private readonly SilentTrackService _told = new();
    private readonly Measurements _measured = new();
    private Plenk _kit;

    public AnalyticsServiceTest()
    {
        TimeUtil.Clock = _time;
        _kit = Start();
    }

    private AnalyticsService Analytics => _kit.Get<AnalyticsService>();

    private IApplicationLifecycleProducer App => _kit.Get<IApplicationLifecycleProducer>();

    private IEnumerable<string> Sessions =>
        from one in _told.Counts
        where one.Name == "session" && one.Taxonomy.Kingdom != "online"
        select $"{one.Taxonomy.Kingdom} {one.Taxonomy.Phylum} {one.Value}";

    public void Dispose() => _kit.Dispose();

    [Theory]
    [InlineData(new[] { 16.6f }, 16, 16, 16, 17)]
    [InlineData(new[] { 16.7f }, 17, 17, 17, 17)]
    [InlineData(new[] { 33.3f }, 33, 33, 33, 33)]
    [InlineData(new[] { 0f }, 0, 0, 0, 0)]
    [InlineData(new[] { 400f }, 249, 249, 249, 400)]
    [InlineData(new[] { 10f, 30f }, 20, 10, 10, 30)]
    [InlineData(new[] { 10f, 10f, 10f, 10f, 10f, 10f, 10f, 10f, 80f, 90f }, 25, 10, 80, 90)]
    public void Knows_how_long_frames_take(float[] times, int average, int middle, int ninetieth, int longest)
    {
        var frames = new FrameTimes();
        foreach (var time in times)
            frames.Add(time);
        Assert.Equal(
            (average, middle, ninetieth, longest),
            (frames.Average, frames.Percentile(50), frames.Percentile(90), frames.Longest)
        );
    }

    [Fact]
    public void Tells_once_how_long_the_player_waited_for_the_game()
    {
        App.Start();
        Wait(seconds: 2);
        App.Pause(true);
        Wait(seconds: 100);
        App.Pause(false);
        Wait(seconds: 1);
        Analytics.SetPhase(GamePhase.InMainMenu, "Games");
        Analytics.SetPhase(GamePhase.InGame, "");
        var loading = Assert.Single(_measured.All);
        Assert.Equal(("analytics_load_time", "cold_boot"), (loading.Metric, loading.Fields["category"]));
        Assert.Equal(("InMainMenu-Games", 3.0), (loading.Fields["gamePhase"], loading.Fields["loadTime"]));
    }

    [Fact]
    public void Tells_more_and_more_rarely_where_the_game_is_slow()
    {
        App.Start();
        Analytics.SetPhase(GamePhase.InGame, "");
        _measured.All.Clear();
        var reports = new List<int>();
        for (var second = 1; second <= 600; second++)
        {
            Wait(seconds: 1);
            var before = _measured.All.Count;
            Analytics.TrackFrameTime(second % 10 == 0 ? 60 : 20);
            if (_measured.All.Count > before)
                reports.Add(second);
        }
        Assert.Equal([60, 180, 420], reports);
        var hitches = _measured.All.First(static one => (string?)one.Fields["category"] == "frame_hitches").Fields;
        Assert.Equal(("InGame", 6, 0), (hitches["gamePhase"], hitches["framesOver50ms"], hitches["framesOver100ms"]));
        Assert.Contains(_measured.All, static one =>
            one.Fields["category"] is "fps_p90" && one.Fields["frameTime"] is 20.0
        );
    }

    [Fact]
    public void A_session_outlives_short_pauses_and_ends_with_a_long_one()
    {
        App.Start();
        Wait(seconds: 60);
        App.Pause(true);
        Wait(seconds: 14 * 60);
        App.Pause(false);
        App.Pause(true);
        Wait(seconds: 15 * 60);
        App.Pause(false);
        Wait(seconds: 5);
        App.Stop();
        Assert.Equal(
            [
                "started cold_start 1",
                "backgrounded background 60",
                "foregrounded warm_start 840",
                "backgrounded background 0",
                "foregrounded warm_start 900",
                "ended background 900",
                "started warm_start 1",
                "ended cold_close 5",
            ],
            Sessions
        );
    }

    [Theory]
    [InlineData(10, "started cold_start 1")]
    [InlineData(20, "started cold_start 1 | ended background 120 | started cold_start 1")]
    [InlineData(-60 * 24, "started cold_start 1")]
    public void A_session_goes_on_soon_after_a_kill(int minutes, string told)
    {
        App.Start();
        for (var i = 0; i < 150; i++)
            Wait(seconds: 1);
        _kit.Dispose();
        _time.Advance(TimeSpan.FromMinutes(minutes));
        _kit = Start();
        App.Start();
        Assert.Equal(told, string.Join(" | ", Sessions));
    }

    [Fact]
    public void A_player_and_the_release_are_told_of_once_and_his_language_once_a_week()
    {
        Assert.Equal("plenk_release install install.player_auth visit language demographic associate sku", LogIn());
        Assert.Equal("visit associate sku", LogIn(daysLater: 6));
        Assert.Equal("visit language demographic associate sku", LogIn(daysLater: 2));

        string LogIn(int daysLater = 0)
        {
            Wait(TimeSpan.FromDays(daysLater));
            _kit.Dispose();
            _kit = Start();
            _told.Events.Clear();
            App.Start();
            var client = _kit.Get<ServiceClientBase>();
            client.SetSession(BackEnd.Session());
            client.SetSession(BackEnd.Session());
            return string.Join(
                ' ',
                _told
                    .Events.Select(static one => one.Data.GetValueOrDefault("counter") ?? one.EventName)
                    .Where(static name => name is not "session")
            );
        }
    }

    private Plenk Start()
    {
        var builder = new Plenk.Builder(new PlenkSettings("7", "7", "1.2"));
        builder.Register<PlenkDependencyMetricsAnalytics>();
        builder.Set<ThreadDispatcherBase>(new ManualDispatcher());
        builder.Set<PreferencesBase>(_preferences);
        builder.Set<TrackServiceBase>(_told);
        builder.Set<LogServiceBase>(_measured);
        return builder.Build(validateDependencyUnions: true);
    }

    private void Wait(int seconds) => Wait(TimeSpan.FromSeconds(seconds));

    private void Wait(TimeSpan time)
    {
        _time.Advance(time);
        ((ManualDispatcher)_kit.Get<ThreadDispatcherBase>()).RunAll();
    }

    private sealed class Measurements : LogServiceBase
    {
        public List<PerformanceMetric> All { get; } = [];

        public override void Log(LogEntry entry) { }

        public override void LogPerformance(PerformanceMetric metric) => All.Add(metric);
    }
}
