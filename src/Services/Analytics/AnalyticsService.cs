using System.Globalization;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.Analytics;

/// <summary>Measures how long the app loads, and how smoothly it moves, and tells it more and more rarely.</summary>
/// <param name="appVersion">By which versions are compared.</param>
public sealed class AnalyticsService(TrackServiceBase trackService, string appVersion)
{
    private const string Counter = "performance";
    private const float SlowFrame = 1000f / 15;

    private static readonly TimeSpan FirstInterval = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan FirstIntervalOfSlowDevice = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan LongestInterval = TimeSpan.FromDays(1);

    private readonly SortedDictionary<(GamePhase Phase, string UserData), FrameTimes> _frames = [];
    private readonly long _start = TimeUtil.Clock.GetTimestamp();
    private GamePhase _phase = GamePhase.InAppStartLoading;
    private string _userData = "";
    private double _rarity = 1;
    private long _lastReport = TimeUtil.Clock.GetTimestamp();
    private double _sum;
    private int _count;

    /// <summary>The first phase after the start ends the app's loading.</summary>
    /// <param name="userData">Where in the phase.</param>
    public void SetPhase(GamePhase phase, string userData)
    {
        if (_phase == GamePhase.InAppStartLoading && phase != _phase)
            trackService.LogCount(
                Counter,
                (long)TimeUtil.Clock.GetElapsedTime(_start).TotalSeconds,
                new Taxonomy("load_time", "load_screen", "total_time", "cold_boot", appVersion),
                userData
            );
        (_phase, _userData) = (phase, userData);
    }

    public void TrackFrameTime(float milliseconds)
    {
        if (!_frames.TryGetValue((_phase, _userData), out var frames))
            _frames[(_phase, _userData)] = frames = new FrameTimes();
        frames.Add(milliseconds);
        _sum += milliseconds;
        _count++;

        var interval = (_sum / _count < SlowFrame ? FirstInterval : FirstIntervalOfSlowDevice) * _rarity;
        if (TimeUtil.Clock.GetElapsedTime(_lastReport) < (interval < LongestInterval ? interval : LongestInterval))
            return;
        Report();
        _rarity *= 2;
    }

    private void Report()
    {
        foreach (var ((phase, userData), frames) in _frames)
        {
            Tell("average", frames.Average);
            Tell("p50", frames.Percentile(50));
            Tell("p90", frames.Percentile(90));
            Tell("p95", frames.Percentile(95));
            Tell("p99", frames.Percentile(99));
            Tell("p100", frames.Longest);

            void Tell(string category, int milliseconds)
            {
                trackService.LogCount(
                    Counter,
                    milliseconds,
                    new Taxonomy(
                        category == "average" ? "fps" : $"fps_{category}",
                        $"{phase} {userData}".TrimEnd(),
                        category,
                        Text(frames.Count)
                    )
                );
                trackService.LogEvent(
                    new TrackEventBuilder("count.game_performance", "1.0.0")
                        .Datum("clientDeviceTs", TimeUtil.CurrentTimestamp())
                        .Datum("counter", "count.game_performance")
                        .Datum("class", $"{phase}")
                        .Datum("family", userData)
                        .Datum("kingdom", category)
                        .Datum("phylum", Text(milliseconds))
                        .Build()
                );
            }
        }
        _frames.Clear();
        (_sum, _count, _lastReport) = (0, 0, TimeUtil.Clock.GetTimestamp());
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
