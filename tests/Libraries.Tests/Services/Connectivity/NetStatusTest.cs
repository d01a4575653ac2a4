using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Lexaloo.Tests.Kit;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Connectivity;

[Collection(nameof(ProcessWideState))]
public sealed class NetStatusTest : IDisposable
{
    private readonly ManualTime time = new();
    private readonly ManualDispatcher mainThread = new();
    private readonly EngineWebClient client;
    private readonly List<bool> changes = [];
    private int requestsUnderWay;

    public NetStatusTest()
    {
        TimeUtil.Clock = time;
        client = new EngineWebClient(new NetSettings(), mainThread);
        client.OnRequestStarted += (_, _) => requestsUnderWay++;
        client.OnSuccess += (_, _) => requestsUnderWay--;
        client.OnError += (_, _) => requestsUnderWay--;
    }

    public void Dispose()
    {
        client.Dispose();
        TimeUtil.Clock = TimeProvider.System;
    }

    [Fact]
    public async Task The_device_goes_offline_and_comes_back()
    {
        var server = await LoopbackServer.Start(_ => Task.CompletedTask);
        var address = server.Address;
        using var status = CreateStatus(address);
        status.StartPeriodicCheck();
        status.StartPeriodicCheck();
        Assert.False(status.IsOnline);
        Assert.True(await mainThread.RunUntil(status.WaitForFirstCheck()));
        Assert.True(status.IsOnline);
        Assert.Single(server.Requests);

        await server.DisposeAsync();
        using (new ClosedPort(new Uri(address).Port))
            await NextChange();
        Assert.False(status.IsOnline);

        await using var again = await LoopbackServer.Start(_ => Task.CompletedTask, port: new Uri(address).Port);
        await NextChange();
        Assert.True(status.IsOnline);

        status.Dispose();
        Assert.False(status.IsOnline);
        Assert.False(await status.WaitForFirstCheck());
        Assert.Equal([true, false, true, false], changes);
    }

    [Theory]
    [InlineData(200, true)]
    [InlineData(204, false)]
    [InlineData(503, false)]
    public async Task Only_a_plain_answer_passes_the_check(int answer, bool isOnline)
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Response.StatusCode = answer;
            return Task.CompletedTask;
        });
        using var status = CreateStatus(server.Address);

        status.StartPeriodicCheck();
        await mainThread.RunUntil(status.WaitForFirstCheck());
        status.StopPeriodicCheck();

        Assert.Equal(isOnline, status.IsOnline);
    }

    [Fact]
    public async Task Any_answer_to_a_request_shows_that_the_device_is_online()
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return Task.CompletedTask;
        });
        using var nobody = new ClosedPort();
        using var status = CreateStatus("nobody.asks.example");

        await mainThread.RunUntil(client.CreateRequest(WebMethod.Get, nobody.Address)!.Send());
        Assert.False(status.WaitForFirstCheck().IsCompleted);
        await mainThread.RunUntil(client.CreateRequest(WebMethod.Get, server.Address)!.Send());
        Assert.True(status.IsOnline);
        await mainThread.RunUntil(client.CreateRequest(WebMethod.Get, nobody.Address)!.Send());

        Assert.Equal([true], changes);
    }

    private NetStatus CreateStatus(string address)
    {
        var status = new NetStatus(client, mainThread, new NetSettings { ActiveCheckUrl = address });
        status.StatusChanged += (_, _) => changes.Add(status.IsOnline);
        return status;
    }

    /// <summary>Waits for a check that finds something new. Time passes between the checks only.</summary>
    private Task NextChange()
    {
        var before = changes.Count;
        return mainThread.RunUntil(() =>
        {
            if (requestsUnderWay == 0)
                time.Advance(TimeSpan.FromSeconds(1));
            return changes.Count > before;
        });
    }
}
