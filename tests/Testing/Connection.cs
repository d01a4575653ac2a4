using Brisko.Core.Net;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Leads to the back end, and can be cut.</summary>
/// <param name="stage">Where the player asks for what goes this way.</param>
public sealed class Connection(WebClientBase client, TestStage stage) : WebClientBase
{
    private readonly WebClientBase _client = client;
    private readonly ChanceDelays? _delays = ChanceDelays.OfEnvironment();
    private readonly HastyClicks _clicks = new(stage);
    private readonly TestStage _stage = stage;
    private int _onTheirWay;
    private SlowLine? _slow;

    /// <summary>Whether a request waits for its answer, or an answer for the app's thread to hear of it.</summary>
    public bool IsBusy => Volatile.Read(ref _onTheirWay) > 0;

    /// <summary>Asked with the address of each request.</summary>
    public Func<string, Cut> NextCut { get; set; } = _ => Cut.None;

    /// <summary>Time goes on meanwhile.</summary>
    private async Task Travel(string what)
    {
        if (!SlowLine.IsSlow)
            return;
        _slow ??= new SlowLine(_stage, () => Interlocked.Increment(ref _onTheirWay));
        var way = _slow.Travel(what);
        Interlocked.Decrement(ref _onTheirWay);
        await way;
    }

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
            Interlocked.Increment(ref connection._onTheirWay);
            _ = Deliver();
            return arrival.Task;

            async Task Deliver()
            {
                try
                {
                    if (connection._delays is { } delays)
                        await delays.Before(Method, Url);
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
            var path = new Uri(Url).AbsolutePath;
            await connection.Travel($"there {Method} {path}");
            var cut = connection.NextCut(Url);
            var error = cut == Cut.Offline ? WebError.NoInternet : WebError.NetworkingError;
            var lost = new WebResult(this, null, isRetryable: true, error, "The connection is cut.");
            var answer = cut is Cut.BeforeRequest or Cut.Offline ? lost : await Reach();
            await connection.Travel($"back {Method} {path}");
            var result = cut == Cut.None ? answer : lost;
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
