/*
 * Collects durations and outcomes by request name, then reports and clears them. No timer runs:
 * Add itself checks whether a report is due, so an overdue one waits for the next request. Each
 * report doubles the wait, which gives 1, 2, 4 and then 8 minutes.
 */
using Brisko.Core.Util;

namespace Brisko.Metrics.Analytics;

/// <summary>Tells how long requests take and how they end, more and more rarely.</summary>
internal sealed class AnalyticsTelemetry(SharedState state)
{
    private const string Metric = "analytics_performance";

    private static readonly TimeSpan FirstInterval = TimeSpan.FromMinutes(1);

    private readonly SortedDictionary<string, Durations> _durations = [];
    private readonly SortedDictionary<(string Name, string End), int> _ends = [];
    private double _rarity = 1;
    private long _lastReport = TimeUtil.Clock.GetTimestamp();

    /// <param name="failure">Null for none.</param>
    public void Add(string name, TimeSpan duration, string? failure)
    {
        // An entry is created only to be filled at once, so Report never divides by a count of 0.
        if (!_durations.TryGetValue(name, out var durations))
            _durations[name] = durations = new Durations();
        durations.Add(duration.TotalMilliseconds);
        // A failure "timeout" of request "login" ends up in the category
        // "codeFlow_login_Failure_timeout".
        var end = (name, failure is null ? "Success_success" : $"Failure_{failure}");
        _ends[end] = _ends.GetValueOrDefault(end) + 1;
        if (TimeUtil.Clock.GetElapsedTime(_lastReport) < FirstInterval * _rarity)
            return;
        Report();
        _rarity *= 2;
        _lastReport = TimeUtil.Clock.GetTimestamp();
    }

    private void Report()
    {
        foreach (var (name, durations) in _durations)
        {
            Tell($"event_{name}_average", durations.Average);
            foreach (var percent in new[] { 50, 90, 95, 99 })
                Tell($"event_{name}_p{percent}", durations.Percentile(percent));
            Tell($"event_{name}_p100", durations.Longest);
            foreach (var ((_, end), count) in _ends.Where(one => one.Key.Name == name))
                Tell($"codeFlow_{name}_{end}", count);

            // Counts travel in the field frameTime as well: 2 failures among 10 requests give
            // frameTime 2 and numberOfSamples 10.
            void Tell(string category, double value) =>
                state.Tell(Metric, category, ("frameTime", value), ("numberOfSamples", durations.Count));
        }
        _durations.Clear();
        _ends.Clear();
    }
}
