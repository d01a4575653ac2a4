/*
 * Checks how NetStatus decides whether the device is online, from its periodic check and from
 * other requests on the same web client. Real loopback servers and closed ports supply the
 * answers, while the clock and the main thread are moved by hand: RunUntil runs the dispatcher
 * until a task ends or a condition holds. _changes records each reported status, and
 * _requestsUnderWay tells NextChange when it may advance the clock.
 */
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Lexaloo.Tests.Kit;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Connectivity;

public sealed class NetStatusTest : IDisposable
{
    private readonly ManualTime _time = new();
    private readonly ManualDispatcher _mainThread = new();
    private readonly EngineWebClient _client;
    private readonly List<bool> _changes = [];
    /// <summary>
    /// Goes up when a request starts and down on success or error. If it did not return to zero,
    /// NextChange would never move the clock again.
    /// </summary>
    private int _requestsUnderWay;

    public NetStatusTest()
    {
        TimeUtil.Clock = _time;
        _client = new EngineWebClient(new NetSettings(), _mainThread);
        _client.OnRequestStarted += (_, _) => _requestsUnderWay++;
        _client.OnSuccess += (_, _) => _requestsUnderWay--;
        _client.OnError += (_, _) => _requestsUnderWay--;
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public async Task The_device_goes_offline_and_comes_back()
    {
        // Holds one port number for the whole test, so that the second server can come back at the
        // address the status already checks.
        using var port = new ClosedPort();
        var server = await LoopbackServer.Start(_ => Task.CompletedTask, port: port.Port);
        using var status = CreateStatus(port.Address);
        status.StartPeriodicCheck();
        // A second start must not add a second check; the single request asserted below depends on
        // it.
        status.StartPeriodicCheck();
        Assert.False(status.IsOnline);
        Assert.True(await _mainThread.RunUntil(status.WaitForFirstCheck()));
        Assert.True(status.IsOnline);
        Assert.Single(server.Requests);

        await server.DisposeAsync();
        await NextChange();
        Assert.False(status.IsOnline);

        await using var again = await LoopbackServer.Start(_ => Task.CompletedTask, port: port.Port);
        await NextChange();
        Assert.True(status.IsOnline);

        // Disposing reports a last change to offline, the fourth entry in _changes. Waiting for
        // the first check then ends with false, and needs no run of the dispatcher.
        status.Dispose();
        Assert.False(status.IsOnline);
        Assert.False(await status.WaitForFirstCheck());
        Assert.Equal([true, false, true, false], _changes);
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
        await _mainThread.RunUntil(status.WaitForFirstCheck());
        // Stopping keeps the last result, which is why the status can be compared afterwards.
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
        // The periodic check is not started, so this address is not contacted; the status learns
        // only from requests sent through the shared client.
        using var status = CreateStatus("nobody.asks.example");

        // A refused connection settles nothing, so the first check stays open. The 500 that
        // follows proves the device online, and a later refusal does not take that back.
        await _mainThread.RunUntil(_client.CreateRequest(WebMethod.Get, nobody.Address)!.Send());
        Assert.False(status.WaitForFirstCheck().IsCompleted);
        await _mainThread.RunUntil(_client.CreateRequest(WebMethod.Get, server.Address)!.Send());
        Assert.True(status.IsOnline);
        await _mainThread.RunUntil(_client.CreateRequest(WebMethod.Get, nobody.Address)!.Send());

        Assert.Equal([true], _changes);
    }

    [Fact]
    public async Task A_connection_that_breaks_off_is_no_answer()
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            // The connection is reached but breaks before a response, which must not count as an
            // answer.
            http.Abort();
            return Task.CompletedTask;
        });
        using var status = CreateStatus("nobody.asks.example");
        await _mainThread.RunUntil(_client.CreateRequest(WebMethod.Get, server.Address)!.Send());
        Assert.Empty(_changes);
    }

    private NetStatus CreateStatus(string address)
    {
        var status = new NetStatus(_client, _mainThread, new NetSettings { ActiveCheckUrl = address });
        // Reads the property inside the handler, so IsOnline must already hold the new value when
        // the event is raised.
        status.StatusChanged += (_, _) => _changes.Add(status.IsOnline);
        return status;
    }

    /// <summary>Waits for a check that finds something new. Time passes between the checks only.</summary>
    private Task NextChange()
    {
        // The count is taken before the dispatcher runs, so a change during the first pass is
        // noticed.
        var before = _changes.Count;
        return _mainThread.RunUntil(() =>
        {
            if (_requestsUnderWay == 0)
                _time.Advance(TimeSpan.FromSeconds(1));
            return _changes.Count > before;
        });
    }
}
