using Brisko.Core.Net;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Leads to the back end, and can be cut.</summary>
/// <param name="stage">Where the player asks for what goes this way.</param>
public sealed class Connection(WebClientBase client, TestStage stage, SlowLine line) : WebClientBase
{
    private readonly WebClientBase _client = client;
    private readonly SlowLine _line = line;
    private readonly HastyClicks _clicks = new(stage);

    /// <summary>Whether a request waits for its answer, or an answer for the app's thread to hear of it.</summary>
    public bool IsBusy => _line.IsBusy;

    /// <summary>Asked with the address of each request.</summary>
    public Func<string, Cut> NextCut { get; set; } = _ => Cut.None;

    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
        new Request(this, method, url, bytes);

    private sealed class Request(Connection connection, WebMethod method, string url, byte[]? bytes)
        : WebRequestBase(method, url, bytes)
    {
        private WebRequestBase? _sent;

        public override Task<WebResult> Send()
        {
            connection._clicks.Look(Method, Url, Bytes, Headers.GetValueOrDefault("Idempotency-Key"));
            var arrival = new TaskCompletionSource<WebResult>();
            connection._line.Take();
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
                connection._line.LetGo();
            }
        }

        protected override void Dispose(bool disposing) => _sent?.Dispose();

        private async Task<WebResult> Exchange()
        {
            RaiseStarted();
            var cut = connection.NextCut(Url);
            var error = cut == Cut.Offline ? WebError.NoInternet : WebError.NetworkingError;
            var lost = new WebResult(this, null, isRetryable: true, error, "The connection is cut.");
            if (cut != Cut.Offline)
                await Travel("there");
            var answer = cut is Cut.BeforeRequest or Cut.Offline ? lost : await Reach();
            if (cut != Cut.Offline)
                await Travel("back");
            var result = cut == Cut.None ? answer : lost;
            RaiseCompleted(result);
            return result;
        }

        // The port and the query differ in each run: with times, and ids made by chance.
        private Task Travel(string way) => connection._line.Travel($"{way} {Method} {new Uri(Url).AbsolutePath}");

        private Task<WebResult> Reach()
        {
            _sent = connection._client.CreateRequest(Method, Url, Bytes)!;
            foreach (var (name, value) in Headers)
                _sent.Headers[name] = value;
            return _sent.Send();
        }
    }
}
