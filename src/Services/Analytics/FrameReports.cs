/*
 * Groups frame times by phase and user data, and reports each group to both SharedState and the
 * track service. Add checks at each frame whether a report is due; AnalyticsService can also call
 * Report directly. A report clears the groups and restarts the wait, so its numbers cover only the
 * time since the one before.
 */
using System.Globalization;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.Analytics;

/// <summary>Tells how smoothly the app moves where the player is, more and more rarely.</summary>
internal sealed class FrameReports(SharedState state, AnalyticsSettings settings, TrackServiceBase trackService)
{
    private const string Metric = "analytics_performance";
    /// <summary>
    /// About 66.7 ms, the time of a frame at 15 frames a second.
    /// </summary>
    private const float SlowFrame = 1000f / 15;
    /// <summary>
    /// The interval has its own cap, but _rarity would go on growing behind it until the
    /// multiplication overflows a TimeSpan.
    /// </summary>
    private const double MostRarity = 100_000;

    /// <summary>
    /// In milliseconds, and a frame has to take longer to count: 20.4 ms is over 20, exactly 20 is
    /// not.
    /// </summary>
    private static readonly int[] Hitches = [20, 30, 50, 100];

    private readonly SortedDictionary<(GamePhase Phase, string UserData), FrameTimes> _frames = [];
    private double _rarity = 1;
    private long _lastReport = TimeUtil.Clock.GetTimestamp();
    /// <summary>
    /// Covers the frames of all places since the last report, because one interval serves them all.
    /// </summary>
    private double _sum;
    private int _count;

    public void Add(float milliseconds)
    {
        var place = (state.CurrentGamePhase, state.CurrentUserData);
        if (!_frames.TryGetValue(place, out var frames))
            _frames[place] = frames = new FrameTimes();
        frames.Add(milliseconds);
        _sum += milliseconds;
        _count++;

        // Decided anew at each frame: an average of 60 ms waits for the longer interval, and one
        // of 70 ms for the shorter, even if the wait began under the other.
        var first =
            _sum / _count < SlowFrame
                ? settings.SendFpsToBackendForHighFrameRatesTimeSpan
                : settings.SendFpsToBackendForLowFrameRatesTimeSpan;
        var interval = first * _rarity;
        // With the default settings smooth frames wait 1, 2, 4 and so on up to 1024 minutes; the
        // next wait would be 2048 and is cut to 1440, one day.
        if (interval > settings.SendFpsToBackendMaxDeltaTimeSpan)
            interval = settings.SendFpsToBackendMaxDeltaTimeSpan;
        if (TimeUtil.Clock.GetElapsedTime(_lastReport) < interval)
            return;
        Report();
        // Only a report that was due makes the next one rarer; a direct call of Report leaves
        // _rarity alone.
        _rarity = Math.Min(_rarity * settings.FrameRateLimiterMultiplier, MostRarity);
    }

    public void Report()
    {
        foreach (var ((phase, userData), frames) in _frames)
        {
            state.Tell(
                Metric,
                "frame_hitches",
                phase,
                userData,
                [
                    ("frameTime", -1.0),
                    ("numberOfSamples", frames.Count),
                    ("slowestFrameInMs", frames.Longest),
                    .. Hitches.Select(time => ($"framesOver{time}ms", (object)frames.CountOver(time))),
                ]
            );
            Tell("average", frames.Average);
            foreach (var percent in new[] { 50, 90, 95, 99 })
                Tell($"p{percent}", frames.Percentile(percent));
            // Taken from Longest because the buckets end at 249 ms: a frame of 400 ms shows up as
            // 249 in the percentiles but as 400 here.
            Tell("p100", frames.Longest);

            void Tell(string category, int milliseconds)
            {
                state.Tell(
                    Metric,
                    $"fps_{category}",
                    phase,
                    userData,
                    ("frameTime", (double)milliseconds),
                    ("numberOfSamples", frames.Count)
                );
                trackService.LogEvent(
                    StandardEvent.Count(
                        "count.game_performance",
                        category,
                        phylum: milliseconds.ToString(CultureInfo.InvariantCulture),
                        family: userData,
                        clazz: $"{phase}",
                        name: "game_performance"
                    )
                );
            }
        }
        _frames.Clear();
        (_sum, _count, _lastReport) = (0, 0, TimeUtil.Clock.GetTimestamp());
    }
}
