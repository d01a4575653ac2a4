using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.Platform;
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
    private readonly Dictionary<string, object?> _device;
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
        _device = Describe(device);
        // Before the queue looks at it.
        heartBeat.HeartBeat += OpenOrClose;
        _queue = new StoredBatcher<LogEntry>(settings, heartBeat, storage, Send);
    }

    public override void Log(LogEntry entry)
    {
        if (!_isDisposed)
            _queue.Add(entry);
    }

    public void Dispose()
    {
        _isDisposed = true;
        _heartBeat.HeartBeat -= OpenOrClose;
        _queue.Dispose();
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

    private void OpenOrClose() => _queue.IsOpen = _netStatus.IsOnline && _serviceClient.HasUserAuth;

    private async Task<bool> Send(IReadOnlyList<LogEntry> entries)
    {
        var data = entries.Select(static entry => new Dictionary<string, object?>(entry.Entry)
        {
            ["level"] = entry.Level,
        });
        var answer = await _serviceClient.RequestString(
            $"log/v1/app/{_serviceClient.Settings.BriskoAppId}/levels",
            WebMethod.Post,
            Json.Serialize(new Dictionary<string, object?> { ["data"] = data, ["modifiers"] = _device })
        );
        return answer.IsSuccessful;
    }
}
