using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Leads to the back end, and can be cut.</summary>
/// <param name="stage">Where the player asks for what goes this way.</param>
public sealed class Connection(WebClientBase client, TestStage stage, SlowLine line) : WebClientBase
{
    private readonly WebClientBase _client = client;
    private readonly SlowLine _line = line;
    private readonly HastyClicks _clicks = new(stage);
    private readonly List<WebRequestBase> _onNetwork = [];
    private readonly SilentTaps? _taps = SilentTaps.AreErrors ? new(stage) : null;
    private bool _isOffline;

    /// <summary>Whether a request waits for its answer, or an answer for the app's thread to hear of it.</summary>
    public bool IsBusy => _line.IsBusy;

    /// <summary>Whether the network has something that goes this way.</summary>
    public bool IsOnNetwork => _onNetwork.Exists(static one => one is EngineWebRequest { IsUnderWay: true });

    /// <summary>Asked with the address of each request.</summary>
    public Func<string, Cut> NextCut { get; set; } = _ => Cut.None;

    /// <summary>Whether the player does everything on another device, too, which is a little faster.</summary>
    public bool HasFasterTwin { get; set; }

    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
        new Request(this, method, url, bytes);

    private sealed class Request(Connection connection, WebMethod method, string url, byte[]? bytes)
        : WebRequestBase(method, url, bytes)
    {
        /// <summary>By which the back end knows a request that comes again.</summary>
        private const string Key = "Idempotency-Key";

        private WebRequestBase? _sent;

        public override Task<WebResult> Send()
        {
            connection._clicks.Look(Method, Url, Bytes, Headers.GetValueOrDefault(Key));
            var arrival = new TaskCompletionSource<WebResult>();
            connection._line.Take();
            var wait = connection._taps?.Begin(Method, Url);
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
                wait?.Dispose();
                connection._line.LetGo();
            }
        }

        protected override void Dispose(bool disposing) => _sent?.Dispose();

        private async Task<WebResult> Exchange()
        {
            RaiseStarted();
            var cut = connection.NextCut(Url);
            connection._isOffline = cut == Cut.Offline;
            var error = cut == Cut.Offline ? WebError.NoInternet : WebError.NetworkingError;
            var lost = new WebResult(this, null, isRetryable: true, error, "The connection is cut.");
            if (cut != Cut.Offline)
                await Travel("there");
            var answer = cut is Cut.BeforeRequest or Cut.Offline ? lost : await Reach();
            if (cut != Cut.Offline)
                await Travel("back");
            // What was still on its way reaches nobody either.
            var result = cut == Cut.None && !connection._isOffline ? answer : lost;
            RaiseCompleted(result);
            return result;
        }

        // The port and the query differ in each run: with times, and ids made by chance.
        private Task Travel(string way) => connection._line.Travel($"{way} {Method} {new Uri(Url).AbsolutePath}");

        private async Task<WebResult> Reach()
        {
            if (connection.HasFasterTwin && Headers.ContainsKey(Key))
            {
                using var twin = Copy();
                twin.Headers[Key] += "-twin";
                await SendNow(twin);
            }
            _sent = Copy();
            return await SendNow(_sent);
        }

        private async Task<WebResult> SendNow(WebRequestBase request)
        {
            connection._onNetwork.Add(request);
            var result = await request.Send();
            connection._onNetwork.Remove(request);
            return result;
        }

        private WebRequestBase Copy()
        {
            var copy = connection._client.CreateRequest(Method, Url, Bytes)!;
            foreach (var (name, value) in Headers)
                copy.Headers[name] = value;
            return copy;
        }
    }
}
