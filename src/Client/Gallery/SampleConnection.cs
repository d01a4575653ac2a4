using Brisko.Core.Net;

namespace Lexaloo.Client.Gallery;

/// <summary>Leads to the gallery's back end until somebody cuts it, and knows what is on its way.</summary>
internal sealed class SampleConnection(WebClientBase client) : WebClientBase
{
    private readonly WebClientBase _client = client;
    private int _onTheirWay;

    public bool IsCut { get; set; }

    /// <summary>A request waits for its answer, or the answer for the app to hear of it.</summary>
    public bool IsBusy => Volatile.Read(ref _onTheirWay) > 0;

    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
        new Request(this, method, url, bytes);

    private sealed class Request(SampleConnection connection, WebMethod method, string url, byte[]? bytes)
        : WebRequestBase(method, url, bytes)
    {
        private WebRequestBase? _sent;

        public override Task<WebResult> Send()
        {
            var arrival = new TaskCompletionSource<WebResult>();
            Interlocked.Increment(ref connection._onTheirWay);
            _ = Deliver();
            return arrival.Task;

            async Task Deliver()
            {
                try
                {
                    // Whoever waits goes on in here, so the answer is with the app before the connection rests.
                    arrival.SetResult(await Exchange());
                }
                catch (Exception e)
                {
                    arrival.SetException(e);
                }
                Interlocked.Decrement(ref connection._onTheirWay);
            }
        }

        protected override void Dispose(bool disposing) => _sent?.Dispose();

        private async Task<WebResult> Exchange()
        {
            RaiseStarted();
            var result = connection.IsCut
                ? new WebResult(this, null, isRetryable: true, WebError.NetworkingError, "The connection is cut.")
                : await Reach();
            RaiseCompleted(result);
            return result;
        }

        private Task<WebResult> Reach()
        {
            _sent = connection._client.CreateRequest(Method, Url, Bytes)!;
            foreach (var (name, value) in Headers)
                _sent.Headers[name] = value;
            return _sent.Send();
        }
    }
}
