namespace Brisko.Core.Net;

/// <summary>A request that never reaches the network: whoever holds it says how it ends.</summary>
public sealed class WebRequestManual(WebMethod method, string url, byte[]? bytes = null)
    : WebRequestBase(method, url, bytes)
{
    private readonly TaskCompletionSource<WebResult> _completion = new();
    private bool _isSent;

    /// <summary>Counts once, before the request is sent or after.</summary>
    public void SetError(bool isRetryable, WebError error, string message)
    {
        var result = new WebResult(this, null, isRetryable, error, message);
        if (_completion.TrySetResult(result) && _isSent)
            RaiseCompleted(result);
    }

    public override Task<WebResult> Send()
    {
        _isSent = true;
        RaiseStarted();
        if (_completion.Task.IsCompleted)
            RaiseCompleted(_completion.Task.Result);
        return _completion.Task;
    }

    protected override void Dispose(bool disposing) => SetError(false, WebError.Canceled, "disposing");
}
