using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Lexaloo.Tests.Kit;

namespace Lexaloo.Tests.Services.Web;

[Collection(nameof(ProcessWideState))]
public sealed class RequestTimesTest : IDisposable
{
    private readonly ManualTime time = new();
    private readonly ManualDispatcher mainThread = new();
    private readonly EngineWebClient client;

    public RequestTimesTest()
    {
        TimeUtil.Clock = time;
        client = new EngineWebClient(new NetSettings(), mainThread);
    }

    public void Dispose()
    {
        client.Dispose();
        TimeUtil.Clock = TimeProvider.System;
    }

    [Theory]
    [InlineData(0, 15, WebError.Timeout, "Request timed out after 15 seconds.")]
    [InlineData(2.5, 3, WebError.ProgressTimeout, "Request made no progress for 2.5 seconds and timed out.")]
    public async Task Silence_ends_a_request(double progressTimeout, double passed, WebError error, string message)
    {
        await using var server = await LoopbackServer.Start(LoopbackServer.Silence);
        using var request = client.CreateRequest(WebMethod.Get, server.Address)!;
        request.ProgressTimeoutTimeSpan = TimeSpan.FromSeconds(progressTimeout);
        var sending = request.Send();

        time.Advance(TimeSpan.FromSeconds(passed - 1));
        mainThread.RunAll();
        Assert.False(sending.IsCompleted);
        time.Advance(TimeSpan.FromSeconds(1));

        var result = await mainThread.RunUntil(sending);
        Assert.Equal((error, message), (result.ErrorInfo!.Error.ErrorType, result.ErrorInfo.Message));
        Assert.True(result.IsRetryable);
    }

    [Fact]
    public async Task All_attempts_share_one_time_out()
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            time.Advance(TimeSpan.FromSeconds(8));
            http.Abort();
            return Task.CompletedTask;
        });

        var result = await mainThread.RunUntil(client.CreateRequest(WebMethod.Get, server.Address)!.Send());

        Assert.Equal(WebError.Timeout, result.ErrorInfo!.Error.ErrorType);
        Assert.Equal(2, server.Requests.Length);
    }
}
