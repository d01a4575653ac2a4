/*
 * Sends real requests through EngineWebClient to a loopback server and checks what arrives there,
 * what comes back and how often a request is repeated. Most tests build the request with Create,
 * start it with Send and let the manual dispatcher run main-thread work until the result is there.
 * The server's list of requests then shows how many attempts reached it. A few tests make their
 * own client, to change a setting or to listen to its events.
 */
using System.IO.Compression;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Lexaloo.Tests.Kit;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Web;

public class WebRequestTest
{
    private readonly ManualDispatcher _mainThread = new();

    [Fact]
    public async Task A_request_carries_its_headers_and_its_body_and_brings_back_those_of_the_answer()
    {
        await using var server = await LoopbackServer.Start(async http =>
        {
            http.Response.Headers["X-Letter"] = "Q10";
            http.Response.ContentType = "text/plain";
            // WriteAsync encodes as UTF-8 while the content type names no charset, so the umlaut
            // survives only if the client reads such text as UTF-8.
            await http.Response.WriteAsync("Größe");
        });
        var request = Create(WebMethod.Patch, server.Address + "words?from=a b", [1, 2, 3]);
        // Written in lower case here and looked up as Content-Type below: the case of a header's
        // name must not matter.
        request.Headers["content-type"] = "application/x-word";
        request.Headers["X-Rack"] = "abc";

        var result = await _mainThread.RunUntil(request.Send());

        Assert.True(result.IsSuccessful);
        Assert.Equal(200, result.Response!.Status);
        Assert.Equal("Größe", result.Response.Text);
        Assert.Equal("text/plain", result.Response.GetHeader("CONTENT-TYPE"));
        // Assert.Single also proves that the request was not sent twice.
        var seen = Assert.Single(server.Requests);
        // The space in the address has to arrive as %20, since a raw one would break the request
        // line.
        Assert.Equal(("PATCH", "/words?from=a%20b"), (seen.Method, seen.Target));
        Assert.Equal(("application/x-word", "abc"), (seen.Headers["Content-Type"], seen.Headers["X-Rack"]));
        Assert.Equal([1, 2, 3], seen.Body);
    }

    /// <summary>
    /// The retry flag is only advice to the caller: 503 is marked retryable, yet the server sees a
    /// single request, because a complete answer ends the client's own attempts.
    /// </summary>
    [Theory]
    [InlineData(204, WebError.None, false)]
    [InlineData(304, WebError.None, false)]
    [InlineData(404, WebError.Status, false)]
    [InlineData(429, WebError.Status, false)]
    [InlineData(500, WebError.Status, false)]
    [InlineData(503, WebError.Status, true)]
    public async Task An_answer_of_the_server_is_never_repeated(int status, WebError error, bool isRetryable)
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Response.StatusCode = status;
            // Statuses 204 and 304 must not carry a body, so only the errors write one.
            return error == WebError.None ? Task.CompletedTask : http.Response.WriteAsync("why");
        });

        var result = await _mainThread.RunUntil(Create(WebMethod.Get, server.Address).Send());

        Assert.Equal(error, result.IsSuccessful ? WebError.None : result.ErrorInfo.Error.ErrorType);
        Assert.Equal(isRetryable, result.IsRetryable);
        Assert.Equal((status, error == WebError.None ? "" : "why"), (result.Response!.Status, result.Response.Text));
        Assert.Single(server.Requests);
    }

    [Fact]
    public async Task Nothing_is_sent_to_an_address_that_somebody_else_may_have()
    {
        await using var server = await LoopbackServer.Start(static _ => Task.CompletedTask);
        // The check refuses the address before anything is sent. The failure still counts as
        // retryable, since the answer may be different another time.
        var settings = new NetSettings { MayReach = static _ => Task.FromResult(false) };
        var request = new EngineWebClient(settings, _mainThread).CreateRequest(WebMethod.Get, server.Address)!;

        var result = await _mainThread.RunUntil(request.Send());

        Assert.True(!result.IsSuccessful && result.IsRetryable);
        Assert.Empty(server.Requests);
    }

    [Fact]
    public async Task A_server_that_drops_every_connection_is_asked_four_times()
    {
        await using var server = await LoopbackServer.Start(static http =>
        {
            http.Abort();
            return Task.CompletedTask;
        });
        Assert.False((await _mainThread.RunUntil(Create(WebMethod.Get, server.Address).Send())).IsSuccessful);
        // One first attempt and three repeats.
        Assert.Equal(4, server.Requests.Length);
    }

    [Theory]
    [InlineData("half a body")]
    [InlineData("headers alone")]
    [InlineData("nothing")]
    public async Task A_broken_answer_is_asked_for_again(string broken)
    {
        var answers = 0;
        await using var server = await LoopbackServer.Start(async http =>
        {
            // Answers 1 and 2 break and the third is whole, which stays within the four attempts a
            // request has.
            if (++answers > 2)
            {
                await http.Response.WriteAsync("whole");
                return;
            }
            // Promising 100 bytes makes the break noticeable: the 4 bytes of "half" would
            // otherwise pass for a complete body.
            http.Response.ContentLength = 100;
            if (broken == "half a body")
                await http.Response.WriteAsync("half");
            else if (broken == "headers alone")
                await http.Response.StartAsync();
            // Sends out what has been written so far, which the abort might otherwise discard.
            await http.Response.Body.FlushAsync();
            http.Abort();
        });

        var result = await _mainThread.RunUntil(Create(WebMethod.Get, server.Address).Send());

        // Exactly "whole", so nothing of a broken attempt may remain in the final text.
        Assert.Equal("whole", result.Response?.Text);
        Assert.Equal(3, server.Requests.Length);
    }

    [Fact]
    public async Task A_connection_that_always_breaks_is_given_up()
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Abort();
            return Task.CompletedTask;
        });
        // One repeat means two attempts, hence one break that announces another try and one that
        // does not.
        using var client = new EngineWebClient(BackEnd.Patient with { MaxInternalErrorRetries = 1 }, _mainThread);
        var request = (EngineWebRequest)client.CreateRequest(WebMethod.Get, server.Address)!;
        var events = new List<string>();
        // Registered first on purpose of the check: its exception must neither keep the next
        // listener from hearing the event nor stop the request.
        client.OnRequestStarted += (_, _) => throw new InvalidOperationException("A listener fails");
        client.OnRequestStarted += (_, _) => events.Add("started");
        request.OnInternalWebError += (_, e) => events.Add($"broken, again: {e.WillRetry}");
        client.OnSuccess += (_, _) => events.Add("success");
        client.OnError += (_, e) => events.Add($"{e.Result!.ErrorInfo!.Error.ErrorType}");

        var result = await _mainThread.RunUntil(request.Send());

        Assert.Equal(
            "Gave up retrying after low-level network error: The network connection was lost.",
            result.ErrorInfo!.Message
        );
        Assert.True(result.IsRetryable);
        // The start is reported once, not for each attempt, and the final error comes after both
        // breaks.
        Assert.Equal(["started", "broken, again: True", "broken, again: False", "NetworkingError"], events);
    }

    /// <summary>
    /// The server may have acted before the connection broke, so each repeat can carry out the
    /// action again; these methods must therefore keep to the limit of one attempt and three
    /// repeats.
    /// </summary>
    [Theory]
    [InlineData(WebMethod.Post)]
    [InlineData(WebMethod.Delete)]
    public async Task What_may_have_been_carried_out_is_sent_four_times_at_most(WebMethod method)
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Abort();
            return Task.CompletedTask;
        });

        await _mainThread.RunUntil(Create(method, server.Address).Send());

        Assert.Equal(4, server.Requests.Length);
    }

    [Theory]
    [InlineData("one that never ends", "The answer is longer than 1000000 bytes.")]
    [InlineData("one cut off before it was sent", "The answer is damaged or cut off.")]
    public async Task An_answer_that_cannot_be_whole_is_an_error(string answer, string problem)
    {
        await using var server = await LoopbackServer.Start(async http =>
        {
            http.Response.Headers.ContentEncoding = "gzip";
            var packed = new MemoryStream();
            // The inner block closes the gzip stream, which writes its last data; only then does
            // ToArray return the complete packed answer.
            await using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
                await gzip.WriteAsync(new byte[2_000_000]);
            var bytes = packed.ToArray();
            // Deflate shrinks data about 1032 to 1 at best, so 200 bytes unpack to some 206,000 at
            // most. The cut answer thus stays below the limit of 1,000,000 and fails for its
            // missing end, while the whole one unpacks to 2,000,000 and fails for its length.
            await http.Response.Body.WriteAsync(answer.StartsWith("one cut") ? bytes[..200] : bytes);
        });
        using var client = new EngineWebClient(BackEnd.Patient with { MaxAnswerLength = 1_000_000 }, _mainThread);

        var result = await _mainThread.RunUntil(client.CreateRequest(WebMethod.Get, server.Address)!.Send());

        Assert.Contains(problem, result.ErrorInfo!.Message);
        // Unlike a broken connection, an answer that cannot be unpacked or is too long is not
        // asked for again.
        Assert.Single(server.Requests);
    }

    /// <summary>
    /// A line break within a value would end the header and begin another. Both CRLF and a bare LF
    /// must be refused before anything is sent, with a message that names the header.
    /// </summary>
    [Theory]
    [InlineData("Ann\r\nX-Admin: 1")]
    [InlineData("Ann\nX-Admin: 1")]
    public async Task A_value_never_becomes_a_header_of_its_own(string value)
    {
        await using var server = await LoopbackServer.Start(_ => Task.CompletedTask);
        var request = Create(WebMethod.Get, server.Address);
        request.Headers["X-Name"] = value;

        var result = await _mainThread.RunUntil(request.Send());

        Assert.Equal("Invalid value of header: X-Name", result.ErrorInfo!.Message);
        Assert.Empty(server.Requests);
    }

    [Fact]
    public async Task Where_nobody_listens_there_is_no_answer()
    {
        using var nobody = new ClosedPort();

        var result = await _mainThread.RunUntil(Create(WebMethod.Get, nobody.Address).Send());

        Assert.Equal(
            "Gave up retrying after low-level network error: Cannot connect to destination host.",
            result.ErrorInfo!.Message
        );
        // A null response tells a failed connection from an answer with an error status.
        Assert.Null(result.Response);
    }

    [Fact]
    public async Task A_server_must_prove_who_it_is()
    {
        // Declared before the server because usings end in reverse order: the server stops first,
        // and only then is its certificate disposed.
        using var certificate = LoopbackServer.SelfSignedCertificate();
        await using var server = await LoopbackServer.Start(_ => Task.CompletedTask, certificate);

        var result = await _mainThread.RunUntil(Create(WebMethod.Get, server.Address).Send());

        Assert.Equal(WebError.SslError, result.ErrorInfo!.Error.ErrorType);
        // The handshake fails before HTTP begins, so the server never gets to see a request.
        Assert.Empty(server.Requests);
    }

    /// <summary>
    /// Creating the request succeeds even for an unusable address; the error comes from Send. An
    /// address that can be parsed but is not allowed gives BadRequest, while a relative or empty
    /// one gives UnknownError.
    /// </summary>
    [Theory]
    [InlineData("http://api.brisko.example/", WebError.BadRequest, "Insecure connection not allowed")]
    [InlineData("file:///etc/hostname", WebError.BadRequest, "'file' scheme is not supported")]
    [InlineData("words/today", WebError.UnknownError, "The URL given was not valid: words/today.  Exception: ")]
    [InlineData("", WebError.UnknownError, "No URL specified for web request.")]
    public async Task Only_secure_addresses_are_asked(string url, WebError error, string message)
    {
        var result = await _mainThread.RunUntil(Create(WebMethod.Get, url).Send());

        Assert.Equal(error, result.ErrorInfo!.Error.ErrorType);
        Assert.Contains(message, result.ErrorInfo.Message);
    }

    [Fact]
    public async Task A_request_is_sent_once_and_canceled_by_its_disposal()
    {
        // The silent server keeps the first sending open, so that the second call and the disposal
        // both meet a request still on its way.
        await using var server = await LoopbackServer.Start(LoopbackServer.Silence);
        var request = Create(WebMethod.Get, server.Address);
        var sending = request.Send();

        // The second Send gets an error of its own and leaves the first pending, which only the
        // disposal then ends as Canceled.
        var again = await _mainThread.RunUntil(request.Send());
        request.Dispose();

        Assert.Contains("sent", again.ErrorInfo!.Message);
        Assert.Equal(WebError.Canceled, (await _mainThread.RunUntil(sending)).ErrorInfo!.Error.ErrorType);
    }

    [Fact]
    public async Task Whoever_hears_that_a_request_starts_can_still_stop_it()
    {
        await using var server = await LoopbackServer.Start(_ => Task.CompletedTask);
        var request = Create(WebMethod.Post, server.Address);
        // Disposes the request from inside its own start event, the last moment before it would go
        // out.
        request.OnRequestStarted += (_, _) => request.Dispose();

        var stopped = await _mainThread.RunUntil(request.Send());
        // A second, complete exchange gives a stray POST time to arrive; the GET standing alone in
        // the list then shows that none was sent.
        await _mainThread.RunUntil(Create(WebMethod.Get, server.Address).Send());

        Assert.Equal(WebError.Canceled, stopped.ErrorInfo!.Error.ErrorType);
        Assert.Equal("GET", Assert.Single(server.Requests).Method);
    }

    [Fact]
    public async Task A_finished_exchange_can_be_held_back()
    {
        await using var server = await LoopbackServer.Start(http => http.Response.WriteAsync("word"));
        var request = Create(WebMethod.Get, server.Address);
        request.HoldCompletion = true;
        var held = request.Send();
        // A full exchange with the same server gives the held one time to finish too, so that it
        // is pending because of the hold and not because the answer is late.
        await _mainThread.RunUntil(Create(WebMethod.Get, server.Address).Send());

        Assert.False(held.IsCompleted);
        request.HoldCompletion = false;

        Assert.True((await _mainThread.RunUntil(held)).IsSuccessful);
    }

    [Fact]
    public async Task A_form_is_posted_with_its_fields_escaped()
    {
        await using var server = await LoopbackServer.Start(_ => Task.CompletedTask);
        using var client = new EngineWebClient(BackEnd.Patient, _mainThread);
        var fields = new Dictionary<string, string> { ["name"] = "Ä & b", ["c"] = "" };

        await _mainThread.RunUntil(client.CreateRequest(server.Address, fields)!.Send());

        var seen = Assert.Single(server.Requests);
        // Form encoding: the umlaut becomes its two UTF-8 bytes, the space a plus and the
        // ampersand %26, so it cannot be taken for a separator. The empty field keeps its name and
        // equals sign.
        Assert.Equal("name=%C3%84+%26+b&c=", seen.Text);
        Assert.Equal(("POST", "application/x-www-form-urlencoded"), (seen.Method, seen.Headers["Content-Type"]));
    }

    /// <summary>
    /// Brackets, comma and colon are escaped only for guild/search; the same query under guild/find
    /// goes out unchanged. The signs = and &amp; stay as they are in both, since they divide the
    /// fields.
    /// </summary>
    [Theory]
    [InlineData("guild/search?q=[a,b]&t=1:2", "/guild/search?q=%5Ba%2Cb%5D&t=1%3A2")]
    [InlineData("guild/find?q=[a,b]&t=1:2", "/guild/find?q=[a,b]&t=1:2")]
    public async Task The_search_for_clubs_wants_more_escaped(string path, string target)
    {
        await using var server = await LoopbackServer.Start(_ => Task.CompletedTask);

        await _mainThread.RunUntil(Create(WebMethod.Get, server.Address + path).Send());

        Assert.Equal(target, Assert.Single(server.Requests).Target);
    }

    [Fact]
    public async Task Without_a_network_every_request_fails_at_once()
    {
        using var client = new WebClientNoOp();
        var errors = 0;
        client.OnError += (_, _) => errors++;

        // No dispatcher has to be run here, so the result is awaited directly.
        var result = await client.CreateRequest(WebMethod.Get, "https://api.brisko.example/")!.Send();

        Assert.Equal(WebError.NoInternet, result.ErrorInfo!.Error.ErrorType);
        Assert.Equal("WebClientNoOp always returning WebError.NoInternet", result.ErrorInfo.Message);
        Assert.Equal(1, errors);
    }

    /// <summary>
    /// The client is disposed as soon as this returns, before its request is sent, so the tests
    /// rely on a request working without its client. Tests that need the client's events or other
    /// settings create one themselves.
    /// </summary>
    private WebRequestBase Create(WebMethod method, string url, byte[]? bytes = null)
    {
        using var client = new EngineWebClient(BackEnd.Patient, _mainThread);
        return client.CreateRequest(method, url, bytes)!;
    }
}
