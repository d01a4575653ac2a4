namespace Brisko.Core.Net;

/// <param name="result">Null as long as there is none.</param>
public sealed class WebRequestEventArgs(WebResult? result, WebRequestBase request) : EventArgs
{
    public WebResult? Result { get; } = result;

    public WebRequestBase Request { get; } = request;
}
