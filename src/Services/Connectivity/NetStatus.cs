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
    private readonly WebClientBase webClient;
    private readonly ThreadDispatcherBase threadDispatcher;
    private readonly NetSettings settings;
    private readonly TaskCompletionSource<bool> firstCheck = new();
    private CancellationTokenSource? periodicCheck;
    private bool isOnline;
    private bool disposed;

    public NetStatus(WebClientBase webClient, ThreadDispatcherBase threadDispatcher, NetSettings settings)
    {
        this.webClient = webClient;
        this.threadDispatcher = threadDispatcher;
        this.settings = settings;
        webClient.OnSuccess += OnRequestEnded;
        webClient.OnError += OnRequestEnded;
    }

    public override event EventHandler? StatusChanged;

    public override bool IsOnline => isOnline;

    public override Task<bool> WaitForFirstCheck() => disposed ? Task.FromResult(false) : firstCheck.Task;

    public override void StartPeriodicCheck()
    {
        if (disposed || periodicCheck != null)
            return;
        periodicCheck = new CancellationTokenSource();
        _ = CheckPeriodically(periodicCheck.Token);
    }

    public override void StopPeriodicCheck()
    {
        periodicCheck?.Cancel();
        periodicCheck = null;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        StopPeriodicCheck();
        webClient.OnSuccess -= OnRequestEnded;
        webClient.OnError -= OnRequestEnded;
        firstCheck.TrySetResult(false);
        SetOnline(false);
        disposed = true;
    }

    private async Task CheckPeriodically(CancellationToken stop)
    {
        while (!stop.IsCancellationRequested)
        {
            var passed = await ActiveCheck();
            if (!disposed)
                SetOnline(passed);
            await TaskUtil.Delay(settings.PeriodicCheckDelayTimeSpan, stop, threadDispatcher);
        }
    }

    private async Task<bool> ActiveCheck()
    {
        var address = settings.ActiveCheckUrl;
        using var request = webClient.CreateRequest(
            WebMethod.Get,
            address.Contains("://", StringComparison.Ordinal) ? address : $"https://{address}/"
        );
        if (request == null)
            return false;
        request.TimeoutTimeSpan = settings.ActiveCheckTimeoutTimeSpan;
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
        var changed = isOnline != value;
        isOnline = value;
        firstCheck.TrySetResult(true);
        if (!changed)
            return;
        Log<NetStatus>.Info(value ? "Went online." : "Went offline.");
        EventsUtil.SafeInvoke(StatusChanged, Log<NetStatus>.Instance, this, EventArgs.Empty);
    }
}
