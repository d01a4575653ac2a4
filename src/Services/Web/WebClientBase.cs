/*
 * Builds requests through the subclass's NewRequest and relays their events under its own name, so
 * one subscription on the client covers the requests it makes. The form overload encodes its
 * fields and goes through the general one, which checks arguments, creates the request and hooks
 * up the relays. Sending and disposing a request stay with the caller.
 */
using System.Net;
using System.Text;
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Net;

/// <summary>Makes requests, and tells of all that it made when they start and how they end.</summary>
public abstract class WebClientBase : IDisposable
{
    private bool _disposed;

    public event EventHandler<WebRequestEventArgs>? OnRequestStarted;

    public event EventHandler<WebRequestEventArgs>? OnError;

    public event EventHandler<WebRequestEventArgs>? OnSuccess;

    /// <summary>A request that posts the parameters as a form.</summary>
    public WebRequestBase? CreateRequest(string url, IEnumerable<KeyValuePair<string, string>> parameters)
    {
        var fields = parameters.Select(field =>
            $"{WebUtility.UrlEncode(field.Key)}={WebUtility.UrlEncode(field.Value)}"
        );
        // ASCII loses nothing here, since UrlEncode has already escaped whatever lies outside it:
        // the field "a b" with value "c&d" becomes a+b=c%26d.
        var request = CreateRequest(WebMethod.Post, url, Encoding.ASCII.GetBytes(string.Join('&', fields)));
        request?.Headers["Content-Type"] = "application/x-www-form-urlencoded";
        return request;
    }

    /// <returns>Null once the client is disposed. Requests made before go on.</returns>
    public WebRequestBase? CreateRequest(WebMethod method, string url, byte[]? bytes = null)
    {
        if (!Preconditions.False(_disposed, "disposed") || !Preconditions.NotNull(url, "url"))
            return null;
        var request = NewRequest(method, url, bytes);
        // The lambdas read the client's event when the request raises its own, so handlers added
        // after this call are still reached, and none are once Dispose has cleared them.
        request.OnRequestStarted += (_, e) => Raise(OnRequestStarted, e);
        request.OnError += (_, e) => Raise(OnError, e);
        request.OnSuccess += (_, e) => Raise(OnSuccess, e);
        return request;
    }

    public void Dispose()
    {
        _disposed = true;
        // Requests already made keep their relays to this client, which now find no handlers;
        // their own events and results are unaffected.
        OnRequestStarted = OnError = OnSuccess = null;
        GC.SuppressFinalize(this);
    }

    protected abstract WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes);

    /// <summary>
    /// Handlers get the client as sender; the request itself is in the event's arguments.
    /// </summary>
    private void Raise(EventHandler<WebRequestEventArgs>? handlers, WebRequestEventArgs e) =>
        EventsUtil.SafeInvoke(handlers, Log<WebClientBase>.Instance, this, e);
}
