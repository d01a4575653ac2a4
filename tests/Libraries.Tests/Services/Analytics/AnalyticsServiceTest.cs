using Brisko.Core.Util;
using Brisko.Metrics.Analytics;

namespace Lexaloo.Tests.Services.Analytics;

public sealed class AnalyticsServiceTest
{
    private readonly ManualTime _time = new();
    private readonly SilentTrackService _told = new();
    private readonly AnalyticsService _analytics;

    public AnalyticsServiceTest()
    {
        TimeUtil.Clock = _time;
        _analytics = new AnalyticsService(_told, "1.2");
    }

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
    public void Tells_the_loading_time_once_and_slow_places_more_and_more_rarely()
    {
        _analytics.SetPhase(GamePhase.InMainMenu, "Games");
        _analytics.SetPhase(GamePhase.InGame, "");
        Assert.Equal(["load_time load_screen"], Told);

        var reports = new List<int>();
        for (var second = 1; second <= 600; second++)
        {
            _time.Advance(TimeSpan.FromSeconds(1));
            var before = _told.Events.Count;
            _analytics.TrackFrameTime(20);
            if (_told.Events.Count > before)
                reports.Add(second);
        }
        Assert.Equal([60, 180, 420], reports);
        Assert.Contains("fps_p90 InGame", Told);
    }

    private IEnumerable<string> Told => _told.Counts.Select(one => $"{one.Taxonomy.Kingdom} {one.Taxonomy.Phylum}");
}
