/*
 * Checks the time limits of requests with a clock moved by hand, so that no test waits for real
 * seconds. xUnit builds a new instance for each case, and the constructor installs the clock
 * before it creates the client.
 */
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Lexaloo.Tests.Kit;

namespace Lexaloo.Tests.Services.Web;

public sealed class RequestTimesTest : IDisposable
{
    private readonly ManualTime _time = new();
    private readonly ManualDispatcher _mainThread = new();
    private readonly EngineWebClient _client;

    public RequestTimesTest()
    {
        TimeUtil.Clock = _time;
        _client = new EngineWebClient(new NetSettings(), _mainThread);
    }

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(0, 15, WebError.Timeout, "Request timed out after 15 seconds.")]
    [InlineData(2.5, 3, WebError.ProgressTimeout, "Request made no progress for 2.5 seconds and timed out.")]
    public async Task Silence_ends_a_request(double progressTimeout, double passed, WebError error, string message)
    {
        await using var server = await LoopbackServer.Start(LoopbackServer.Silence);
        using var request = _client.CreateRequest(WebMethod.Get, server.Address)!;
        request.ProgressTimeoutTimeSpan = TimeSpan.FromSeconds(progressTimeout);
        var sending = request.Send();

        // One second before the end the request must still be pending. With a progress limit of
        // 2.5 that is checked at 2 seconds and exceeded at 3; with 0 only the overall limit of 15
        // applies, checked at 14.
        _time.Advance(TimeSpan.FromSeconds(passed - 1));
        _mainThread.RunAll();
        Assert.False(sending.IsCompleted);
        _time.Advance(TimeSpan.FromSeconds(1));

        var result = await _mainThread.RunUntil(sending);
        Assert.Equal((error, message), (result.ErrorInfo!.Error.ErrorType, result.ErrorInfo.Message));
        Assert.True(result.IsRetryable);
    }

    [Fact]
    public async Task All_attempts_share_one_time_out()
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            // Each attempt uses up 8 seconds: after the first, 8 of 15 are gone and another is
            // made; after the second it is 16, so no third follows.
            _time.Advance(TimeSpan.FromSeconds(8));
            http.Abort();
            return Task.CompletedTask;
        });

        var result = await _mainThread.RunUntil(_client.CreateRequest(WebMethod.Get, server.Address)!.Send());

        Assert.Equal(WebError.Timeout, result.ErrorInfo!.Error.ErrorType);
        Assert.Equal(2, server.Requests.Length);
    }
}
