namespace Brisko.Core.Net;

/// <summary>Stands in where there is no network: every request fails at once.</summary>
public sealed class WebClientNoOp : WebClientBase
{
    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes)
    {
        var request = new WebRequestManual(method, url, bytes);
        request.SetError(false, WebError.NoInternet, "WebClientNoOp always returning WebError.NoInternet");
        return request;
    }
}
