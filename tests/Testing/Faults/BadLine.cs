using System.Net.Http.Headers;
using Lexaloo.Tests.Services;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Lexaloo.Tests;

/// <summary>
/// Stands between clients and a server, and does to requests what bad lines do: it loses them or their answers, brings
/// them twice, or late, after others that were sent later. The same seed does it in the same order.
/// </summary>
public sealed class BadLine : IAsyncDisposable
{
    private static readonly string[] OwnHeaders = ["Host", "Connection", "Transfer-Encoding", "Content-Length"];

    private readonly HttpClient _client = new(new SocketsHttpHandler { UseCookies = false });
    private readonly Func<string> _server;
    private readonly Lock _lock = new();
    private LoopbackServer _line = null!;
    private int _requests;
    private int _underWay;
    private int _faults;

    private BadLine(Func<string> server, int seed) => (_server, Chance) = (server, new Random(seed));

    /// <summary>Which part of the requests goes wrong.</summary>
    public double Badness { get; set; } = 0.3;

    public Random Chance { private get; set; }

    public string Address => _line.Address;

    /// <summary>What went wrong so far.</summary>
    public int Faults => Volatile.Read(ref _faults);

    /// <summary>Called with each request that the server has answered well.</summary>
    public Action<LoopbackServer.Request> Arrived { get; set; } = _ => { };

    /// <summary>Nothing is on its way to the server any more, not even from clients that have ended.</summary>
    public bool IsEmpty => Volatile.Read(ref _underWay) == 0;

    /// <summary>Called before each request with its number; a test may end the server there, and begin it anew.</summary>
    public Action<int> Coming { get; set; } = _ => { };

    /// <param name="server">Where the server is now, with a slash at its end.</param>
    public static async Task<BadLine> Start(Func<string> server, int seed)
    {
        var line = new BadLine(server, seed);
        line._line = await LoopbackServer.Start(async http =>
        {
            Interlocked.Increment(ref line._underWay);
            try
            {
                await line.Carry(http);
            }
            finally
            {
                Interlocked.Decrement(ref line._underWay);
            }
        });
        return line;
    }

    public async ValueTask DisposeAsync()
    {
        await _line.DisposeAsync();
        _client.Dispose();
    }

    private async Task Carry(HttpContext http)
    {
        Coming(Interlocked.Increment(ref _requests));
        var fault = Choose();
        if (fault != Fault.None)
            Interlocked.Increment(ref _faults);
        switch (fault)
        {
            case Fault.LosesRequest:
                http.Abort();
                return;
            case Fault.Delays:
                await Task.Delay(TimeSpan.FromMilliseconds(Draw(20)));
                break;
            case Fault.Repeats:
                await Forward(http);
                break;
        }
        using var answer = await Forward(http);
        if (answer == null || fault == Fault.LosesAnswer)
            http.Abort();
        else
            await Answer(http.Response, answer);
    }

    private Fault Choose()
    {
        lock (_lock)
            return Chance.NextDouble() < Badness ? (Fault)Chance.Next(1, Enum.GetValues<Fault>().Length) : Fault.None;
    }

    private int Draw(int end)
    {
        lock (_lock)
            return Chance.Next(end);
    }

    /// <returns>None while there is no server.</returns>
    private async Task<HttpResponseMessage?> Forward(HttpContext http)
    {
        var target = http.Features.Get<IHttpRequestFeature>()!.RawTarget.TrimStart('/');
        var body = ((MemoryStream)http.Request.Body).ToArray();
        using var request = new HttpRequestMessage(new HttpMethod(http.Request.Method), _server() + target);
        request.Content = new ByteArrayContent(body);
        foreach (var (name, value) in http.Request.Headers)
            if (!OwnHeaders.Contains(name) && !request.Headers.TryAddWithoutValidation(name, value.ToArray()))
                request.Content.Headers.TryAddWithoutValidation(name, value.ToArray());
        try
        {
            var answer = await _client.SendAsync(request);
            if (answer.IsSuccessStatusCode)
                Arrived(
                    new(
                        http.Request.Method,
                        target,
                        http.Request.Headers.ToDictionary(one => one.Key, one => $"{one.Value}"),
                        body
                    )
                );
            return answer;
        }
        catch (HttpRequestException)
        {
            return null;
        }
    }

    private static async Task Answer(HttpResponse response, HttpResponseMessage answer)
    {
        response.StatusCode = (int)answer.StatusCode;
        foreach (HttpHeaders headers in new HttpHeaders[] { answer.Headers, answer.Content.Headers })
        foreach (var (name, values) in headers)
            if (!OwnHeaders.Contains(name))
                response.Headers[name] = values.ToArray();
        await response.Body.WriteAsync(await answer.Content.ReadAsByteArrayAsync());
    }

    private enum Fault
    {
        None,
        LosesRequest,
        LosesAnswer,
        Repeats,
        Delays,
    }
}
