using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>
/// Gathers reports, and sends them together. They outlive the app, and a server that is silent; one that refuses them five
/// times hears no more of them.
/// </summary>
public sealed class ReportService : IReportService, IDisposable
{
    private const int MostRefusals = 5;

    private readonly AdServer _server;
    private readonly IHeartBeat _heartBeat;
    private readonly Func<bool> _canSend;
    private readonly StoredBatcher<ReportEvent> _queue;
    private readonly bool _shouldReportEvents;
    private bool _isDisposed;

    /// <param name="canSend">Whether there are a connection and a player.</param>
    /// <param name="openStorage">Null when nothing is to be kept.</param>
    public ReportService(
        AdServer server,
        InitializationConfiguration configuration,
        IHeartBeat heartBeat,
        Func<bool> canSend,
        Func<BatcherSettings, FileJobStorage<ReportEvent>>? openStorage
    )
    {
        (_server, _heartBeat, _canSend) = (server, heartBeat, canSend);
        _shouldReportEvents = configuration.GetConfig("shouldReportEvents", true);
        var seconds = configuration.GetConfig("autoFlushInterval", 300);
        var settings = new BatcherSettings(
            maxConcurrentBatches: 1,
            maxBatchSize: int.MaxValue,
            maxRetries: MostRefusals - 1
        )
        {
            IntervalTimeSpan = seconds < 0 ? TimeSpan.MaxValue : TimeSpan.FromSeconds(seconds),
        };
        // Before the queue looks at it.
        heartBeat.HeartBeat += OpenOrClose;
        _queue = new(settings, heartBeat, openStorage?.Invoke(settings), Send);
    }

    public static FileJobStorage<ReportEvent> OpenStorage(
        ThreadDispatcherBase mainThread,
        string folder,
        BatcherSettings settings
    ) => new(mainThread, "ads", folder, "reports", settings, new ReportEventSerializer());

    public void Report(ReportEvent reportEvent, bool shouldFlush = false)
    {
        // The player may close an ad that outlives the app's end or his log-out.
        if (!_shouldReportEvents || _isDisposed)
            return;
        _queue.Add(reportEvent);
        if (shouldFlush)
            _queue.SendNow();
    }

    public void PingTrackingUrls(LineItem item) =>
        new TrackingUrlList(item.TrackingUrls, _server.Web)
            .PingUrls(() => !_isDisposed)
            .DoNotAwait(Log<ReportService>.Instance);

    public void Dispose()
    {
        _isDisposed = true;
        _heartBeat.HeartBeat -= OpenOrClose;
        _queue.Dispose();
    }

    private void OpenOrClose() => _queue.IsOpen = _canSend();

    private async Task<BatchRetryType> Send(IReadOnlyList<ReportEvent> events)
    {
        var answer = await _server.Report(events);
        return answer switch
        {
            { Text: not null } => BatchRetryType.None,
            { Status: > 0 } => BatchRetryType.CountedRetry,
            _ => BatchRetryType.UncountedRetry,
        };
    }
}
