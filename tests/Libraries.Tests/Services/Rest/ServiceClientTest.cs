/*
 * Runs the service client against a real HTTP server on the loopback address and checks both what
 * the server saw and what the caller got back. A test starts a BackEnd with a fixed answer or a
 * handler, gives its client a session through LogIn or SetSession, and passes each request to
 * BackEnd.Await, which also lets the client's main-thread work run. Failures come back inside the
 * result, so the tests read ErrorInfo instead of catching exceptions. The session tests count
 * events: one session may expire once, and a client becomes ready once.
 */
using System.IO.Compression;
using System.Text;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Rest;

public class ServiceClientTest
{
    [Fact]
    public async Task A_request_tells_who_asks()
    {
        await using var backEnd = await BackEnd.Start("""{"words":[1]}""");
        // The caller's app-id of 8 must lose to the client's own 7, while X-Own passes through.
        // The count of 2 at the end shows that the client did not add its headers to the caller's
        // dictionary.
        var ownHeaders = new Dictionary<string, string> { ["X-Own"] = "1", ["app-id"] = "8" };
        backEnd.LogIn().Client.SetQtAppLoadId(99);

        var body = new Dictionary<string, object?> { ["a"] = 1 };
        var answer = await backEnd.Await(
            backEnd.Client.RequestJson("/games/list?all=1", WebMethod.Put, body, headers: ownHeaders)
        );

        Assert.Equal([1L], (List<object?>)answer.ResponseValue!["words"]!);
        var seen = Assert.Single(backEnd.Server.Requests);
        Assert.Equal(("PUT", "/games/list?all=1", """{"a":1}"""), (seen.Method, seen.Target, seen.Text));
        Assert.Equal("token abc", seen.Headers["Authorization"]);
        Assert.Equal("47", seen.Headers["network-id"]);
        Assert.Equal("7", seen.Headers["app-id"]);
        Assert.Equal("3", seen.Headers["client-id"]);
        Assert.Equal("99", seen.Headers["Qt-App-Load-Id"]);
        Assert.Equal("1", seen.Headers["X-Own"]);
        Assert.Equal("application/json", seen.Headers["Content-Type"]);
        Assert.Equal(2, ownHeaders.Count);
    }

    [Fact]
    public async Task Without_a_token_nobody_is_named()
    {
        await using var backEnd = await BackEnd.Start("{}");
        backEnd.Client.SetSession(BackEnd.Session(token: null));

        // A body given to a GET is left out together with its Content-Type, which is why seen.Body
        // is empty although "{}" was passed.
        await backEnd.Await(backEnd.Client.RequestString("a", WebMethod.Get, "{}"));
        await backEnd.Await(backEnd.NewInternalClient().RequestString("a", WebMethod.Get));
        // Logging in only now makes the third request meaningful: a token exists, and
        // SimpleRequestString still sends no Authorization.
        backEnd.LogIn();
        await backEnd.Await(backEnd.Client.SimpleRequestString("a", WebMethod.Get));

        Assert.All(backEnd.Server.Requests, seen =>
        {
            Assert.False(seen.Headers.ContainsKey("Authorization"));
            Assert.False(seen.Headers.ContainsKey("Content-Type"));
            Assert.Empty(seen.Body);
        });
        Assert.Equal("app", backEnd.Server.Requests[1].Headers["auth-type"]);
    }

    /// <summary>
    /// The minimum is inclusive: 511 bytes stay plain at a minimum of 512, and 512 bytes are
    /// compressed. A single byte reaches its minimum of 1 but stays plain, because gzip's header
    /// and trailer alone are longer. A minimum of null turns compression off.
    /// </summary>
    [Theory]
    [InlineData(511, 512u, false)]
    [InlineData(512, 512u, true)]
    [InlineData(1, 1u, false)]
    [InlineData(512, null, false)]
    public async Task A_long_body_is_compressed_when_that_pays(int length, uint? minimum, bool isCompressed)
    {
        await using var backEnd = await BackEnd.Start("{}");
        var settings = new ServicesSettings.Builder(backEnd.Settings) { MinimumCompressionLength = minimum }.Build();
        var body = new string('a', length);

        await backEnd.Await(backEnd.Client.RequestString("a", WebMethod.Post, body, overrideSettings: settings));

        var seen = Assert.Single(backEnd.Server.Requests);
        Assert.Equal(isCompressed ? "gzip" : "", seen.Headers.GetValueOrDefault("Content-Encoding", ""));
        var sent = isCompressed
            ? new StreamReader(new GZipStream(new MemoryStream(seen.Body), CompressionMode.Decompress)).ReadToEnd()
            : Encoding.UTF8.GetString(seen.Body);
        Assert.Equal(body, sent);
    }

    [Fact]
    public async Task A_session_expires_once_however_many_requests_find_out()
    {
        const int count = 20;
        // The handler holds the answers back until 20 requests have arrived, so they are under way
        // with the same session before the first refusal can be noticed.
        var arrived = 0;
        var allArrived = new TaskCompletionSource();
        await using var backEnd = await BackEnd.Start(async http =>
        {
            // Only the arrival that makes exactly 20 opens the gate. The later request "again" is
            // the 21st and finds it open; a second SetResult would throw.
            if (Interlocked.Increment(ref arrived) == count)
                allArrived.SetResult();
            await allArrived.Task;
            await BackEnd.Answer(http, $"\"{http.Request.Path}\"", 403, ("ERROR-CATEGORY", "TUXIL.auth.expired"));
        });
        var expiries = 0;
        backEnd.LogIn().Client.SessionExpired += (_, _) => expiries++;

        var requests = Enumerable
            .Range(0, count)
            .Select(i => backEnd.Client.RequestString($"{i}", WebMethod.Get))
            .ToArray();
        // Nineteen refusals must add up to one expiry. The twentieth result is awaited after LogIn
        // has set a new session, and the count must still be 1.
        var early = await backEnd.Await(Task.WhenAll(requests[..^1]));
        // The last answer belongs to the session before.
        backEnd.LogIn();
        var late = await backEnd.Await(requests[^1]);

        Assert.Equal(1, expiries);
        // Each answer repeats its own path, so this shows that no two requests swapped answers,
        // and that the text of a refused request stays readable.
        Assert.Equal(
            Enumerable.Range(0, count).Select(i => $"\"/{i}\""),
            early.Append(late).Select(result => result.Response!.Text)
        );
        Assert.All(early, result => Assert.Equal(TransportError.InternalError, result.ErrorInfo!.Error.ErrorType));

        // The new session has not expired yet, so its first refusal counts again and makes 2.
        await backEnd.Await(backEnd.Client.RequestString("again", WebMethod.Get));
        Assert.Equal(2, expiries);
    }

    /// <summary>
    /// Status and category decide together: expired with 401 does not end the session, though with
    /// 403 it does in the test above. The category tuxil.auth.exception needs the right message as
    /// well. Case does not matter, since that test sends TUXIL in capitals.
    /// </summary>
    [Theory]
    [InlineData(403, "tuxil.auth.invalidated", "", true)]
    [InlineData(403, "tuxil.auth.networkTokenInvalid", "", true)]
    [InlineData(403, "tuxil.auth.exception", "irvo.account.ACCOUNTNOTFOUND", true)]
    [InlineData(403, "tuxil.auth.exception", "something else", false)]
    [InlineData(403, "tuxil.auth.userunknown", "", false)]
    [InlineData(401, "tuxil.auth.expired", "", false)]
    public async Task Only_some_refusals_end_a_session(int status, string category, string message, bool isExpired)
    {
        await using var backEnd = await BackEnd.Start(
            "{}",
            status,
            ("ERROR-CATEGORY", category),
            ("ERROR-MESSAGE", message)
        );
        var expiries = 0;
        backEnd.LogIn();
        // Expiries are counted at the login provider, so the case also covers the way from the
        // client's event to the provider's.
        using var provider = new JwtLoginProvider(backEnd.Client);
        provider.SessionExpired += (_, _) => expiries++;

        // A refusal of a session lent to one request says nothing about the client's own, so even
        // an expiring category must leave the count at 0 here.
        await backEnd.Await(
            backEnd.Client.RequestString("a", WebMethod.Get, overrideSession: BackEnd.Session("other"))
        );
        Assert.Equal(0, expiries);
        await backEnd.Await(backEnd.Client.RequestString("a", WebMethod.Get));

        Assert.Equal(isExpired ? 1 : 0, expiries);
    }

    [Fact]
    public async Task The_client_is_ready_with_the_first_token()
    {
        await using var backEnd = await BackEnd.Start("{}");
        var readies = 0;
        backEnd.Client.Ready += (_, _) => readies++;
        var ready = backEnd.Client.WaitForReady();
        // Both sessions start without a token, so setting them must not make the client ready; the
        // first token of the current one does.
        var before = BackEnd.Session(token: null);
        var session = BackEnd.Session(token: null);

        backEnd.Client.SetSession(before);
        backEnd.Client.SetSession(session);
        Assert.False(backEnd.Client.HasUserAuth);
        Assert.False(ready.IsCompleted);
        session.SetToken("abc", DateTime.MaxValue);
        // This session has been replaced. If the client still listened to it, Ready would be
        // raised twice and readies would be 2.
        before.SetToken("nobody cares", DateTime.MaxValue);

        Assert.True(ready.IsCompletedSuccessfully);
        Assert.True(backEnd.Client.HasUserAuth);
        Assert.Equal(1, readies);
    }

    /// <summary>
    /// The text [1] is valid JSON but no object, and an empty 204 has nothing to read, so both fail
    /// as deserialization without an inner web error. The 503 keeps its WebError.Status as inner
    /// error and is the one case worth a retry.
    /// </summary>
    [Theory]
    [InlineData("[1]", 200, TransportError.CouldNotDeserializeResponse, null)]
    [InlineData("", 204, TransportError.CouldNotDeserializeResponse, null)]
    [InlineData("{}", 503, TransportError.InternalError, WebError.Status)]
    public async Task A_failure_keeps_its_cause(string body, int status, TransportError error, WebError? cause)
    {
        await using var backEnd = await BackEnd.Start(http =>
        {
            // A 204 must not carry a body, so nothing is written for the empty text.
            http.Response.StatusCode = status;
            return body.Length == 0 ? Task.CompletedTask : http.Response.WriteAsync(body);
        });

        var result = await backEnd.Await(backEnd.Client.RequestJson("a", WebMethod.Get));

        Assert.Equal(error, result.ErrorInfo!.Error.ErrorType);
        Assert.Equal(cause, (result.ErrorInfo.InnerError as ErrorInfo<WebErrorInfo<WebError>>)?.Error.ErrorType);
        Assert.Equal((status, status == 503), (result.Response!.Status, result.IsRetryable));
    }

    [Fact]
    public async Task A_disposed_client_asks_nothing()
    {
        await using var backEnd = await BackEnd.Start("{}");
        // The wait has to begin before Dispose, since the test is about a waiter left over: it
        // must be canceled and not hang.
        var ready = backEnd.Client.WaitForReady();
        backEnd.Client.Dispose();

        var result = await backEnd.Await(backEnd.Client.RequestString("a", WebMethod.Get));

        Assert.Equal(TransportError.PreconditionFailed, result.ErrorInfo!.Error.ErrorType);
        Assert.Equal("Service Client is disposed or uri is null", result.ErrorInfo.Message);
        Assert.True(ready.IsCanceled);
        Assert.Empty(backEnd.Server.Requests);
    }
}
