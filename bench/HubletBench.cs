/*
 * Measures how long 10,000 messages take from a local socket to the handler of HubletClientv2. A
 * listener in the same process plays the server: the client connects to it, and each run sends all
 * lines at once and waits until the handler has counted them. The count and the event are the only
 * link between the handler and the measuring loop.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;
using Lexaloo.Tests;

namespace Lexaloo.Bench;

/// <summary>Real-time messages from a socket of this machine to the handler of their service.</summary>
public static class HubletBench
{
    private const int Messages = 10_000;
    private static readonly int Runs = Measure.Times(15);

    public static void Run()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Port 0 lets the system pick a free port, which is known only once the listener has
        // started, so the settings are built after that.
        var settings = new HubletSettings.Builder
        {
            Host = "127.0.0.1",
            Port = ((IPEndPoint)listener.LocalEndpoint).Port,
        }.Build()!;
        using var mainThread = new SingleThreadDispatcher();
        using var client = new HubletClientv2(
            new TransportTcp(new TcpTransportFactory(new()), mainThread, settings),
            mainThread,
            settings,
            new DeviceInfoDefault(),
            new SilentTrackService()
        );
        var heard = 0;
        using var allHeard = new AutoResetEvent(false);
        client.SetHandler("hqx|lxo-game-message", _ =>
        {
            // The count is never reset: the second run ends at 20,000. The event resets itself
            // when the wait returns, ready for the next run.
            if (++heard % Messages == 0)
                allHeard.Set();
        });
        // The handler is set before the session begins, and the session before the accept, which
        // blocks until the client connects.
        client.EstablishSession("token", Snid.IrvoGameAccount, "app");
        using var server = listener.AcceptSocket();

        const string move =
            """{"event":"move","data":{"move":{"game_id":"812345678901","text":"QUARTZ","points":96}}}""";
        // One line per message, with the type that the handler is registered for. They are encoded
        // ahead so that this isn't timed.
        var lines = Encoding.UTF8.GetBytes(
            string.Concat(Enumerable.Repeat($"ipub type:hqx|lxo-game-message msg:{move}\n", Messages))
        );
        var times = new double[Runs];
        for (var run = 0; run < Runs; run++)
        {
            var start = Stopwatch.GetTimestamp();
            server.Send(lines);
            allHeard.WaitOne();
            times[run] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Sorting moves the first run's time, so it is kept before. The median of 15 runs is then
        // at index 7.
        var first = times[0];
        Array.Sort(times);
        Console.WriteLine(
            $"{Messages} messages heard: {first:0.0} ms at first, then {times[Runs / 2]:0.0} ms (at most 200 ms)"
        );
    }
}
