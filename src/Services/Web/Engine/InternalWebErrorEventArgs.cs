/*
 * Tells listeners which request met a network error and whether a retry was left.
 */
namespace Brisko.Core.Net.Engine;

public sealed class InternalWebErrorEventArgs(WebRequestBase request, string error, bool willRetry) : EventArgs
{
    public WebRequestBase Request { get; } = request;

    public string Error { get; } = error;

    public bool WillRetry { get; } = willRetry;
}
