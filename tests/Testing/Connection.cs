using Brisko.Core.Net;

namespace Lexaloo.Tests;

/// <summary>Leads to the back end, and can be cut.</summary>
public sealed class Connection(WebClientBase client) : WebClientBase
{
    private readonly WebClientBase _client = client;

    /// <summary>Asked with the address of each request.</summary>
    public Func<string, Cut> NextCut { get; set; } = _ => Cut.None;

    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
        new Request(this, method, url, bytes);

    private sealed class Request(Connection connection, WebMethod method, string url, byte[]? bytes)
        : WebRequestBase(method, url, bytes)
    {
        private WebRequestBase? _sent;

        public override async Task<WebResult> Send()
        {
            RaiseStarted();
            var cut = connection.NextCut(Url);
            var lost = new WebResult(this, null, isRetryable: true, WebError.NetworkingError, "The connection is cut.");
            var answer = cut == Cut.BeforeRequest ? lost : await Reach();
            var result = cut == Cut.None ? answer : lost;
            RaiseCompleted(result);
            return result;
        }

        protected override void Dispose(bool disposing) => _sent?.Dispose();

        private Task<WebResult> Reach()
        {
            _sent = connection._client.CreateRequest(Method, Url, Bytes)!;
            foreach (var (name, value) in Headers)
                _sent.Headers[name] = value;
            return _sent.Send();
        }
    }
}
