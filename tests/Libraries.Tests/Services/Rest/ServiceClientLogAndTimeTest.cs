/*
 * Checks when a request gives up waiting and what the log shows of the data that passes through a
 * client, both against a loopback back end. Time stands still until a test advances the ManualTime
 * that the constructor puts into the static TimeUtil.Clock. What the client leaves for its main
 * thread runs when a test calls RunAll or Await.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.Services.Rest;

public sealed class ServiceClientLogAndTimeTest
{
    private readonly ManualTime _time = new();

    /// <summary>
    /// The clock is shared state and has to be in place before a test starts its back end and
    /// client. xUnit makes a new instance for each test, so each one begins with a clock of its
    /// own.
    /// </summary>
    public ServiceClientLogAndTimeTest() => TimeUtil.Clock = _time;

    [Fact]
    public async Task A_late_answer_counts_no_more()
    {
        await using var backEnd = await BackEnd.Start(LoopbackServer.Silence);
        var settings = new ServicesSettings.Builder(backEnd.Settings)
        {
            ServiceTimeoutTimeSpan = TimeSpan.FromSeconds(10),
        }.Build();
        var request = backEnd.Client.RequestString("a", WebMethod.Get, overrideSettings: settings);

        // Nine of the ten seconds must leave the request open even after the main thread has run;
        // the tenth reaches the limit exactly and ends it.
        _time.Advance(TimeSpan.FromSeconds(9));
        backEnd.MainThread.RunAll();
        Assert.False(request.IsCompleted);
        _time.Advance(TimeSpan.FromSeconds(1));
        var result = await backEnd.Await(request);

        Assert.Equal(TransportError.Timeout, result.ErrorInfo!.Error.ErrorType);
        Assert.True(result.IsRetryable);
    }

    [Fact]
    public async Task No_secret_reaches_the_log()
    {
        const string secret = "S3CR3T";
        await using var backEnd = await BackEnd.Start($$"""{"accounts":[{"id":5,"sso_token":"{{secret}}"}]}""");
        using var log = new RecordedLog();
        backEnd.Client.SetSession(BackEnd.Session(secret));

        // The secret travels six ways: as session token, in the query, in a field inside nested
        // arrays, in two top-level fields, and in the answer's sso_token.
        var body =
            $$"""{"devices":[[{"name":"phone","token":"{{secret}}"}]],"secret":"{{secret}}","auth_code":"{{secret}}"}""";
        var result = await backEnd.Await(backEnd.Client.RequestString($"a?token={secret}", WebMethod.Post, body));
        // The reader throws on purpose, so that the log line about a failed extraction is written
        // and checked as well.
        ServiceUtils.ExtractResponse(
            result,
            [],
            1,
            2,
            int (_) => throw new InvalidDataException(),
            error => error.Error
        );

        // The server must still receive the secret: hiding it may change the log lines but not the
        // request itself.
        Assert.Contains(secret, Assert.Single(backEnd.Server.Requests).Text);
        Assert.Contains(log.Texts, text =>
            text.StartsWith("Request #0 - Service Call to a?token=") && text.Contains("phone")
        );
        Assert.Contains(log.Texts, text => text.StartsWith("Response #0") && text.Contains("\"id\":5"));
        Assert.Contains(log.Texts, text => text.StartsWith("Could not create successResult object."));
        Assert.DoesNotContain(log.Texts, text => text.Contains(secret));
    }
}
