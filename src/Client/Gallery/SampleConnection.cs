using Brisko.Core.Net;

namespace Lexaloo.Client.Gallery;

/// <summary>Leads to the gallery's back end until somebody cuts it.</summary>
internal sealed class SampleConnection(WebClientBase client) : WebClientBase
{
    private readonly WebClientBase _client = client;

    public bool IsCut { get; set; }

    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
        IsCut ? new Lost(method, url, bytes) : _client.CreateRequest(method, url, bytes)!;

    private sealed class Lost(WebMethod method, string url, byte[]? bytes) : WebRequestBase(method, url, bytes)
    {
        protected override void Dispose(bool disposing) { }

        public override Task<WebResult> Send()
        {
            RaiseStarted();
            var result = new WebResult(
                this,
                null,
                isRetryable: true,
                WebError.NetworkingError,
                "The connection is cut."
            );
            RaiseCompleted(result);
            return Task.FromResult(result);
        }
    }
}
