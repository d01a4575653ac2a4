/*
 * Checks the batched log service against a back end on this machine. Entries written while nobody
 * is logged in must stay in the job files and go out after a later start with a session, and
 * measurements must go out in one request whose end is reported by BatchSent. Start builds each
 * service over the same folder, which is how entries pass from one run to the next. Wait turns the
 * main thread and moves the clock by hand, so that no test waits for real time.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Log;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Services.Log;

public sealed class LogServiceTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly ManualTime _time = new();

    /// <summary>
    /// The clock is static, so it must be set before a service is made that reads it.
    /// </summary>
    public LogServiceTest() => TimeUtil.Clock = _time;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task What_went_wrong_before_a_login_is_told_after_the_next_start()
    {
        await using var backEnd = await BackEnd.Start("""{"data":[{"status_code":0}]}""");
        // The first service must be disposed before the next one opens the same folder.
        using (var first = Start(backEnd))
        {
            var appender = AppenderOf(first, backEnd);
            appender.WriteMessage(
                LogLevel.Warn,
                "Game.Board",
                "late, \"quoted\"",
                null,
                null,
                _time.GetUtcNow().DateTime
            );
            // This entry and the next are about sending and storing logs themselves. Neither is in
            // the list expected below: if they were sent, each failure would make new entries to
            // send.
            appender.WriteMessage(LogLevel.Warn, "Rest", "a request to log/v1 failed", null);
            appender.WriteMessage(LogLevel.Error, typeof(FileJobStorageLog).FullName!, "no room", null);
            appender.WriteMessage(
                LogLevel.Error,
                "Game.Store",
                "broken",
                new AggregateException(new FormatException("a", new IOException("disk")), new TimeoutException("b"))
            );
            // The condition never holds, so this gives the service 21 seconds of the clock to send
            // something by mistake: the count is compared before it goes down, from 20 to 0.
            await Wait(backEnd, () => false, seconds: 20);
            Assert.Empty(backEnd.Server.Requests);
        }

        backEnd.LogIn();
        using var next = Start(backEnd);
        await Wait(backEnd, () => backEnd.Server.Requests.Length > 0);

        var request = Assert.Single(backEnd.Server.Requests);
        Assert.Equal("/log/v1/app/7/levels", request.Target);
        var told = JObject.Parse(request.Text);
        Assert.NotNull(told["modifiers"]!["DeviceId"]);
        // One call with an AggregateException becomes one entry for each inner exception. The type
        // names the whole chain, as in FormatException-IOException, while the message is that of
        // the innermost. A field that is missing prints as nothing, which leaves three blanks in a
        // row in the first line.
        Assert.Equal(
            [
                "warn Game.Board late, \"quoted\"   1.0",
                "error Game.Store broken FormatException-IOException disk 1.0",
                "error Game.Store broken TimeoutException b 1.0",
            ],
            from entry in told["data"]!
            select $"{entry["level"]} {entry["logName"]} {entry["message"]} {entry["exceptionType"]} {entry["exceptionMessage"]} {entry["AppVersion"]}"
        );
    }

    [Fact]
    public async Task Measurements_are_told_together_with_what_became_of_the_request()
    {
        await using var backEnd = await BackEnd.Start("{}");
        using var service = Start(backEnd.LogIn());
        var ends = new List<string>();
        service.BatchSent += (name, _, failure) => ends.Add($"{name} {failure}");
        service.LogPerformance(new PerformanceMetric("speed", new() { ["frameTime"] = 20 }));
        service.LogPerformance(new PerformanceMetric("load", []));
        // Waits for the report and not for the request, as the report comes after the answer.
        await Wait(backEnd, () => ends.Count > 0);

        var request = Assert.Single(backEnd.Server.Requests);
        Assert.Equal($"/log/v1/app/7/perf/sn/{(int)Snid.IrvoGameAccount}/client/3/metrics", request.Target);
        Assert.Equal("""{"data":[{"frameTime":20,"metric":"speed"},{"metric":"load"}]}""", request.Text);
        // Nothing follows the blank when the batch went through without a failure.
        Assert.Equal(["LogService.LogPerformance(metrics) "], ends);
    }

    private static LogServiceAppender AppenderOf(LogServiceBase service, BackEnd backEnd) =>
        new(service, backEnd.MainThread, new LogSampler(1, false, new Random(1)), static entry =>
            entry["AppVersion"] = "1.0"
        );

    private BatchedLogService Start(BackEnd backEnd)
    {
        // Service and storage get the same settings, so both keep to the same limits.
        var settings = new BatcherSettings();
        return new BatchedLogService(
            backEnd.Client,
            new Online(),
            backEnd.MainThread.GenerateHeartBeat(),
            new DeviceInfoDefault(),
            settings,
            new FileJobStorage<LogEntry>(
                backEnd.MainThread,
                "logCalls",
                _folder,
                "LogCalls",
                settings,
                new LogJobSerializer()
            )
        );
    }

    private async Task Wait(BackEnd backEnd, Func<bool> condition, int seconds = int.MaxValue) =>
        await backEnd.MainThread.RunUntil(() =>
        {
            // Each turn of the main thread counts as a second. The clock moves before the
            // condition is looked at, so timers that are due can act in the next turn.
            _time.Advance(TimeSpan.FromSeconds(1));
            return seconds-- == 0 || condition();
        });

    private sealed class Online : NetStatusBase
    {
        /// <summary>
        /// The state never changes, so handlers needn't be kept.
        /// </summary>
        public override event EventHandler? StatusChanged
        {
            add { }
            remove { }
        }

        public override bool IsOnline => true;

        public override Task<bool> WaitForFirstCheck() => Task.FromResult(true);

        public override void StartPeriodicCheck() { }

        public override void StopPeriodicCheck() { }

        protected override void Dispose(bool disposing) { }
    }
}
