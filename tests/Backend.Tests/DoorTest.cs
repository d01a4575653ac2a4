using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class DoorTest : IDisposable
{
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly HttpClient _client = new();

    public DoorTest() => _backend = LocalBackend.Start(new BackendOptions { Clock = _time });

    public static TheoryData<string, string, HttpStatusCode> Visitors =>
        new()
        {
            { "Accept", "*/*", HttpStatusCode.OK },
            { "Sec-Fetch-Site", "none", HttpStatusCode.OK },
            { "Sec-Fetch-Site", "cross-site", HttpStatusCode.Forbidden },
            { "Origin", "null", HttpStatusCode.Forbidden },
            { "Host", "evil.example", HttpStatusCode.Forbidden },
            { "Host", "127.0.0.1", HttpStatusCode.Forbidden },
        };

    [Theory]
    [MemberData(nameof(Visitors))]
    public async Task Web_pages_stay_outside(string header, string value, HttpStatusCode expected)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, _backend.Address + "_local/health");
        request.Headers.TryAddWithoutValidation(header, value);
        Assert.Equal(expected, (await _client.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task Only_who_knows_the_secret_counts_as_a_client()
    {
        var seen = new List<int>();
        using var backend = LocalBackend.Start(new BackendOptions { Secret = "hush", ClientSeen = seen.Add });
        var path = backend.Address + "_local/health?client=5";
        // Anybody can have a text of his choice signed.
        foreach (var text in new[] { "5", "client=5", "\u0005\0\0\0\0\0\0\0" })
        {
            var health = await _client.GetStringAsync($"{path}&challenge={Uri.EscapeDataString(text)}");
            await _client.GetStringAsync($"{path}&proof={(string)JObject.Parse(health)["proof"]!}");
        }
        Assert.Empty(seen);
        await _client.GetStringAsync($"{path}&proof={Health.ProofOfClient("hush", 5)}");
        Assert.Equal([5], seen);
    }

    [Fact]
    public async Task An_unknown_path_is_said_to_be_unknown()
    {
        var answer = await _client.GetAsync(_backend.Address + "hqx/nowhere");
        Assert.Equal((HttpStatusCode.NotFound, "{}"), (answer.StatusCode, await answer.Content.ReadAsStringAsync()));
    }

    [Fact]
    public async Task A_small_body_that_unpacks_without_end_is_refused()
    {
        var packed = new MemoryStream();
        await using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            await new MemoryStream(new byte[8 * 1024 * 1024]).CopyToAsync(gzip);
        var content = new ByteArrayContent(packed.ToArray());
        content.Headers.ContentEncoding.Add("gzip");
        var answer = await _client.PostAsync(_backend.Address + "_local/health", content);
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, answer.StatusCode);
    }

    [Theory]
    [InlineData(2_001, 0)]
    [InlineData(1_000, 100)]
    public void Who_sends_too_much_is_refused_without_keeping_others_waiting(int lists, int entries)
    {
        var list = new JArray(Enumerable.Repeat(1, entries));
        var body = new StringContent($"{new JObject { ["data"] = new JArray(Enumerable.Repeat(list, lists)) }}");
        _backend.Do(_ =>
        {
            var answer = _client.PostAsync(_backend.Address + "log/v1/app/7/levels", body).GetAwaiter().GetResult();
            Assert.Equal(HttpStatusCode.RequestEntityTooLarge, answer.StatusCode);
        });
    }

    /// <summary>Everybody waits while it is read.</summary>
    [Fact]
    public async Task A_long_text_beside_many_others_is_looked_at_once()
    {
        const int length = 1_000_000;
        var entry = new JObject { ["level"] = new string('x', length) };
        for (var i = 0; i < 1000; i++)
            entry[$"{i}"] = i;
        using var phone = new Phone(_backend);
        await phone.Play();
        var before = GC.GetTotalAllocatedBytes();
        var (status, _) = await phone.Ask(WebMethod.Post, "log/v1/app/7/levels", new { data = new[] { entry } });
        Assert.Equal(200, status);
        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, 100 * length);
    }

    [Fact]
    public async Task A_key_that_no_client_sends_is_refused()
    {
        var request = new HttpRequestMessage(HttpMethod.Post, _backend.Address + "irvo/v2/app/7/account/create");
        request.Content = new StringContent("""{"locale":"en_US"}""");
        request.Headers.Add("Idempotency-Key", new string('x', 201));
        Assert.Equal(HttpStatusCode.BadRequest, (await _client.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task Two_hundred_who_say_nothing_keep_nobody_waiting_and_leave_the_line()
    {
        int[] ports = [new Uri(_backend.Address).Port, _backend.LinePort];
        var silent = Enumerable.Range(0, 200).Select(i => new TcpClient("127.0.0.1", ports[i % 2])).ToList();
        Assert.Equal(HttpStatusCode.OK, (await _client.GetAsync(_backend.Address + "_local/health")).StatusCode);

        var lines = silent.Where((_, i) => i % 2 == 1);
        var ends = Task.WhenAll(lines.Select(line => line.GetStream().ReadAsync(new byte[1]).AsTask()));
        while (!ends.IsCompleted)
        {
            _time.Advance(TimeSpan.FromMinutes(1));
            await Task.Yield();
        }
        Assert.Equal(0, (await ends).Sum());
        silent.ForEach(static client => client.Dispose());
    }

    public void Dispose()
    {
        _client.Dispose();
        _backend.Dispose();
    }
}
