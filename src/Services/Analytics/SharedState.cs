using Brisko.Core.Platform;
using Brisko.Plenk.Services.Log;

namespace Brisko.Metrics.Analytics;

/// <summary>In which session the player is, and where: all that is measured is compared by it.</summary>
public sealed class SharedState(AnalyticsSettings settings, DeviceInfoBase device, LogServiceBase metrics)
{
    private readonly int _clientId = (int)device.ClientId;

    /// <summary>Empty before the first one.</summary>
    public string SessionId { get; internal set; } = "";

    public GamePhase CurrentGamePhase { get; internal set; } = GamePhase.InAppStartLoading;

    /// <summary>Where in the phase.</summary>
    public string CurrentUserData { get; internal set; } = "";

    /// <summary>Something was measured; whoever knows more adds it.</summary>
    public event Action<PerformanceMetric>? LogNewMetric;

    internal void Tell(string metric, string category, params ReadOnlySpan<(string Key, object Value)> fields) =>
        Tell(metric, category, CurrentGamePhase, CurrentUserData, fields);

    internal void Tell(
        string metric,
        string category,
        GamePhase phase,
        string userData,
        params ReadOnlySpan<(string Key, object Value)> fields
    )
    {
        var all = new Dictionary<string, object?>
        {
            ["category"] = category,
            ["gamePhase"] = userData.Length == 0 ? $"{phase}" : $"{phase}-{userData}",
            ["appVersion"] = settings.AppVersion,
            ["memUsageMB"] = device.CurrentMemoryMB,
            ["sessionId"] = SessionId,
            ["clientId"] = _clientId,
            ["deviceModel"] = device.DeviceModel,
            ["deviceMemoryMB"] = device.DeviceMemoryMB,
        };
        foreach (var (key, value) in fields)
            all[key] = value;
        var measured = new PerformanceMetric(metric, all);
        LogNewMetric?.Invoke(measured);
        metrics.LogPerformance(measured);
    }
}
