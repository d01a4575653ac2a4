/*
 * Measures what logging events costs the main thread, both in the calls themselves and in the
 * dispatcher's rounds while many events wait. A first service warms up the code, logs 10,000
 * events without a session and is disposed. A second one starts on the same folder and is watched
 * twice, first without a session and then with one. Both send to a loopback server and share one
 * manual dispatcher, whose RunAll stands for a frame.
 */
using System.Diagnostics;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;
using Lexaloo.Tests.Kit;
using Lexaloo.Tests.Services;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Bench;

/// <summary>What it costs a frame to tell what happens.</summary>
internal static class TrackBench
{
    private const int LeftFromLastRun = 10_000;
    /// <summary>
    /// If Times gives back 80, each call of LongestFrames lasts 8 seconds.
    /// </summary>
    private static readonly TimeSpan Watched = Measure.Times(80) * TimeSpan.FromMilliseconds(100);

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
        await using var server = await LoopbackServer.Start(static http =>
            http.Response.WriteAsync("""{"batches":1,"batchResults":[]}""")
        );
        var mainThread = new ManualDispatcher();
        using var web = new Brisko.Core.Net.Engine.EngineWebClient(new NetSettings(), mainThread);
        using var client = new ServiceClient(
            web,
            new ServicesSettings.Builder
            {
                BriskoAppId = "7",
                BriskoServiceUrl = server.Address,
                AllowCustomServiceUrl = true,
                ThreadDispatcher = mainThread,
            }.Build(),
            new DeviceInfoDefault()
        );
        using var status = new NetStatus(web, mainThread, new NetSettings { ActiveCheckUrl = server.Address });
        // One request is finished before anything is timed, so that the first use of the web
        // client doesn't count.
        await mainThread.RunUntil(client.SimpleRequestString("hello", WebMethod.Get));

        var player = new ServiceSession(null, new Vrid(42), Snid.IrvoGameAccount, new Snuid("42"), null);
        player.SetPlayerId(new Pid(42));
        player.SetToken("token", DateTime.MaxValue);
        client.SetSession(player);
        using (var first = Start())
        {
            Measure100(first);
            // What runs for the first time is compiled.
            await LongestFrames();
            // Without a session while these are logged, and still without one in the first watch
            // of the next service; the session set after that marks the second watch.
            client.SetSession(null);
            for (var i = 0; i < LeftFromLastRun; i++)
                await first.LogCount("flows", i, new Taxonomy("board", "chat", "open"));
        }
        // The first service is disposed by now, so the two don't hold the folder's files at the
        // same time.
        using var next = Start();
        Console.WriteLine(
            $"{LeftFromLastRun} events left: the longest frames take {await LongestFrames()}ms (at most 4 ms)"
        );
        client.SetSession(player);
        Console.WriteLine(
            $"{LeftFromLastRun} events sent: the longest frames take {await LongestFrames()}ms (at most 4 ms)"
        );
        Directory.Delete(folder, recursive: true);

        BatchedTrackService Start() =>
            new(
                new TrackServiceJson(client, new DeviceInfoDefault(), mainThread, new BatchedTrackSettings()),
                client,
                status,
                mainThread.GenerateHeartBeat(),
                new TrackAppLoadIdProvider(new InMemoryPreferences(), client, new DeviceInfoDefault(), "1"),
                new BatchedTrackSettings(),
                (name, settings) =>
                    new FileJobStorage<TrackEvent>(
                        mainThread,
                        "trackCalls",
                        Path.Combine(folder, name),
                        "TrackCalls",
                        settings,
                        new TrackJobSerializer()
                    )
            );

        // Times each RunAll and gives the five longest in milliseconds, longest first. The delay
        // between two frames lies outside the timed span, so it only gives other work time to go
        // on.
        async Task<string> LongestFrames()
        {
            var frames = new List<double>();
            var begin = Stopwatch.GetTimestamp();
            while (Stopwatch.GetElapsedTime(begin) < Watched)
            {
                var frame = Stopwatch.GetTimestamp();
                mainThread.RunAll();
                frames.Add(Stopwatch.GetElapsedTime(frame).TotalMilliseconds);
                await Task.Delay(5);
            }
            return string.Concat(frames.OrderDescending().Take(5).Select(static time => $"{time:0.0} "));
        }
    }

    private static void Measure100(BatchedTrackService service)
    {
        var times = new double[50];
        for (var run = 0; run < times.Length; run++)
        {
            var start = Stopwatch.GetTimestamp();
            // The tasks aren't awaited: what counts is how long the calls hold up their caller.
            for (var i = 0; i < 100; i++)
                service.LogCount("flows", i, new Taxonomy("board", "chat", "open"));
            times[run] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Element 25 of the 50 sorted times is the 26th shortest, the upper of the two middle
        // ones, so a few slow runs hardly change the result.
        Console.WriteLine($"100 events told: {times.Order().ElementAt(25):0.00} ms (at most 1 ms)");
    }
}
