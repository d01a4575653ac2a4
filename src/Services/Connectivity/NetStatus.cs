using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Core.Net;

/// <summary>
/// Listens to the requests of a client and asks the back end periodically. Any answer means online; only a failed check
/// means offline, since a single request may fail for reasons of its own.
/// </summary>
public sealed class NetStatus : NetStatusBase
{
    private readonly WebClientBase _webClient;
    private readonly ThreadDispatcherBase _threadDispatcher;
    private readonly NetSettings _settings;
    private readonly TaskCompletionSource<bool> _firstCheck = new();
    private CancellationTokenSource? _periodicCheck;
    private bool _isOnline;
    private bool _disposed;

    public NetStatus(WebClientBase webClient, ThreadDispatcherBase threadDispatcher, NetSettings settings)
    {
        _webClient = webClient;
        _threadDispatcher = threadDispatcher;
        _settings = settings;
        webClient.OnSuccess += OnRequestEnded;
        webClient.OnError += OnRequestEnded;
    }

    public override event EventHandler? StatusChanged;

    public override bool IsOnline => _isOnline;

    public override Task<bool> WaitForFirstCheck() => _disposed ? Task.FromResult(false) : _firstCheck.Task;

    public override void StartPeriodicCheck()
    {
        if (_disposed || _periodicCheck != null)
            return;
        _periodicCheck = new CancellationTokenSource();
        _ = CheckPeriodically(_periodicCheck.Token);
    }

    public override void StopPeriodicCheck()
    {
        _periodicCheck?.Cancel();
        _periodicCheck = null;
    }

    protected override void Dispose(bool disposing)
    {
        if (_disposed)
            return;
        StopPeriodicCheck();
        _webClient.OnSuccess -= OnRequestEnded;
        _webClient.OnError -= OnRequestEnded;
        _firstCheck.TrySetResult(false);
        SetOnline(false);
        _disposed = true;
    }

    private async Task CheckPeriodically(CancellationToken stop)
    {
        while (!stop.IsCancellationRequested)
        {
            var passed = await ActiveCheck();
            if (!_disposed)
                SetOnline(passed);
            await TaskUtil.Delay(_settings.PeriodicCheckDelayTimeSpan, stop, _threadDispatcher);
        }
    }

    private async Task<bool> ActiveCheck()
    {
        var address = _settings.ActiveCheckUrl;
        using var request = _webClient.CreateRequest(
            WebMethod.Get,
            address.Contains("://", StringComparison.Ordinal) ? address : $"https://{address}/"
        );
        if (request == null)
            return false;
        request.TimeoutTimeSpan = _settings.ActiveCheckTimeoutTimeSpan;
        var result = await request.Send();
        return result.IsSuccessful && result.Response is { HtmlStatus: HtmlStatus.Ok or HtmlStatus.Empty };
    }

    private void OnRequestEnded(object? sender, WebRequestEventArgs e)
    {
        if (!IsNetworkFailure(e.Result!) && !e.Request.Url.StartsWith("file://", StringComparison.Ordinal))
            SetOnline(true);
    }

    private static bool IsNetworkFailure(WebResult result)
    {
        if (result.PeekSuccessful() || result.ErrorInfo is not { } failure)
            return false;
        // A connection that broke off is no answer either, whatever the error is called.
        if (result.Response is null or { Status: 0 })
            return true;
        return failure.Error.ErrorType switch
        {
            WebError.SslError
            or WebError.ProgressTimeout
            or WebError.Timeout
            or WebError.NoDns
            or WebError.NoInternet => true,
            WebError.UnknownError => failure.Message.Contains("Cannot connect to destination host")
                || failure.Message.Contains("No Internet Connection"),
            _ => false,
        };
    }

    private void SetOnline(bool value)
    {
        var changed = _isOnline != value;
        _isOnline = value;
        _firstCheck.TrySetResult(true);
        if (!changed)
            return;
        Log<NetStatus>.Info(value ? "Went online." : "Went offline.");
        EventsUtil.SafeInvoke(StatusChanged, Log<NetStatus>.Instance, this, EventArgs.Empty);
    }
}
