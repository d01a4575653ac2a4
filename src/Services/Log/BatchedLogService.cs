using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Log;

/// <summary>Gathers entries, and sends them in batches as soon as there are a connection and a player.</summary>
public sealed class BatchedLogService : LogServiceBase, IDisposable
{
    private readonly ServiceClientBase _serviceClient;
    private readonly NetStatusBase _netStatus;
    private readonly IHeartBeat _heartBeat;
    private readonly StoredBatcher<LogEntry> _queue;
    private readonly StoredBatcher<PerformanceMetric> _metrics;
    private readonly Dictionary<string, object?> _device;
    private readonly int _clientId;
    private bool _isDisposed;

    internal BatchedLogService(
        ServiceClientBase serviceClient,
        NetStatusBase netStatus,
        IHeartBeat heartBeat,
        DeviceInfoBase device,
        BatcherSettings settings,
        FileJobStorage<LogEntry>? storage
    )
    {
        (_serviceClient, _netStatus, _heartBeat) = (serviceClient, netStatus, heartBeat);
        _clientId = (int)device.ClientId;
        _device = Describe(device);
        // Before the queue looks at it.
        heartBeat.HeartBeat += OpenOrClose;
        _queue = new StoredBatcher<LogEntry>(settings, heartBeat, storage, Send);
        _metrics = new StoredBatcher<PerformanceMetric>(settings, heartBeat, storage: null, Send);
    }

    /// <summary>Tells of each request what was sent, how long it took, and the failure if it was one.</summary>
    public event Action<string, TimeSpan, string?>? BatchSent;

    public override void Log(LogEntry entry)
    {
        if (!_isDisposed)
            _queue.Add(entry);
    }

    public override void LogPerformance(PerformanceMetric metric)
    {
        if (!_isDisposed)
            _metrics.Add(metric);
    }

    public void Dispose()
    {
        _isDisposed = true;
        _heartBeat.HeartBeat -= OpenOrClose;
        _queue.Dispose();
        _metrics.Dispose();
    }

    private static Dictionary<string, object?> Describe(DeviceInfoBase device) =>
        new()
        {
            ["DeviceOS"] = device.OperatingSystem,
            ["DeviceOSVersion"] = device.OperatingSystemVersion?.ToString(),
            ["DeviceId"] = device.DeviceUniqueIdentifier,
            ["DeviceLocale"] = device.LocaleCode,
            ["DeviceTimeZone"] = device.TimeZone,
            ["DevicePlatform"] = device.Platform.ToString(),
        };

    private void OpenOrClose() => _queue.IsOpen = _metrics.IsOpen = _netStatus.IsOnline && _serviceClient.HasUserAuth;

    private Task<bool> Send(IReadOnlyList<LogEntry> entries) =>
        Send(
            "LogService.Log(entries)",
            "levels",
            entries.Select(static entry => new Dictionary<string, object?>(entry.Entry) { ["level"] = entry.Level }),
            _device
        );

    private Task<bool> Send(IReadOnlyList<PerformanceMetric> metrics) =>
        Send(
            "LogService.LogPerformance(metrics)",
            $"perf/sn/{(int)(_serviceClient.Session?.Snid ?? default)}/client/{_clientId}/metrics",
            metrics.Select(static metric => new Dictionary<string, object?>(metric.Fields)
            {
                ["metric"] = metric.Metric,
            })
        );

    /// <param name="name">Of the request, for whoever measures it.</param>
    private async Task<bool> Send(
        string name,
        string path,
        IEnumerable<Dictionary<string, object?>> data,
        Dictionary<string, object?>? modifiers = null
    )
    {
        var content = new Dictionary<string, object?> { ["data"] = data };
        if (modifiers is not null)
            content["modifiers"] = modifiers;
        var start = TimeUtil.Clock.GetTimestamp();
        var answer = await _serviceClient.RequestString(
            $"log/v1/app/{_serviceClient.Settings.BriskoAppId}/{path}",
            WebMethod.Post,
            Json.Serialize(content)
        );
        BatchSent?.Invoke(
            name,
            TimeUtil.Clock.GetElapsedTime(start),
            answer.IsSuccessful ? null : $"{answer.ErrorValue!.ErrorType}"
        );
        if (answer.IsSuccessful)
            ReportRefused(answer.ResponseValue);
        return answer.IsSuccessful;
    }

    /// <summary>The entries are refused again however often they are sent.</summary>
    private static void ReportRefused(string? answer)
    {
        var results = Json.Deserialize(answer) is Dictionary<string, object?> content
            ? CollectionsUtil.GetListOrDefault<Dictionary<string, object?>>(content, "data")
            : [];
        foreach (var refused in results.Where(static one => CollectionsUtil.GetInt(one, "status_code") != 0))
            Log<BatchedLogService>.Error("Log failed in batch; dropped.  {0}", Json.Serialize(refused));
    }
}
