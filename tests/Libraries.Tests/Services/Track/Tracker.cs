/*
 * Runs a batched track service against a loopback back end under a manual clock and keeps the
 * records that arrive. Start has to be awaited first, because it creates the back end and the
 * service that the other members reach into. Tests then move time with Wait or Until, while Answer
 * takes the requests, notes their records and replies, fails or breaks off as the next entry of
 * Troubles says. The tracker is itself the network status given to the service. Folder and
 * preferences outlive Restart, so the next service is built on what the earlier one left there.
 */
using System.Collections.Concurrent;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Services.Track;

/// <summary>An app that tells what happens, and a back end that may have trouble.</summary>
internal sealed class Tracker : NetStatusBase, IAsyncDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly ConcurrentQueue<JObject> _records = [];
    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();
    private BackEnd _backEnd = null!;
    private BatchedTrackService _service = null!;
    private bool _isOnline = true;

    /// <summary>
    /// Handlers are discarded, so a call to Connect raises nothing; the change shows only when
    /// IsOnline is read.
    /// </summary>
    public override event EventHandler? StatusChanged
    {
        add { }
        remove { }
    }

    public override bool IsOnline => _isOnline;

    /// <summary>What the back end answers to the next requests, in turn; then all is well.</summary>
    public ConcurrentQueue<string> Troubles { get; } = [];

    public BatchedTrackSettings Settings { get; init; } = new();

    public BatchedTrackService Service => _service;

    public ServiceClientBase Client => _backEnd.Client;

    public List<TrackEventDroppedCause> Dropped { get; } = [];

    public int Requests => _backEnd.Server.Requests.Length;

    /// <summary>All that arrived, with the numbers of the milestones.</summary>
    public JObject[] Records => [.. _records];

    /// <summary>
    /// Evaluated anew at each enumeration, over a snapshot of the records taken at that moment.
    /// </summary>
    public IEnumerable<string?> Milestones =>
        from record in Records
        where (string?)record["qtrackEvent"] == "milestone"
        select (string?)record["milestone"];

    public async Task<Tracker> Start()
    {
        // Set before back end and service are built, so that they meet the manual time from the
        // beginning.
        TimeUtil.Clock = _time;
        _backEnd = await BackEnd.Start(Answer);
        Begin();
        return this;
    }

    /// <summary>Ends the app and starts it again; what is on its way may or may not arrive.</summary>
    public void Restart()
    {
        _service.Dispose();
        Begin();
    }

    public void LogIn(long player = 42)
    {
        var session = BackEnd.Session();
        session.SetPlayerId(new Pid(player));
        _backEnd.Client.SetSession(session);
    }

    public TrackHeartbeat StartHeartbeat() =>
        new(_service, _backEnd.MainThread.GenerateHeartBeat(), _backEnd.Client, "", TimeSpan.FromMinutes(1));

    public void Connect(bool isOnline) => _isOnline = isOnline;

    /// <summary>Lets time pass, a frame each second.</summary>
    public void Wait(int seconds)
    {
        // Queued work runs after each single second, so what falls due in second 3 is done before
        // second 4 begins; one leap would blur that order.
        for (var i = 0; i < seconds; i++)
        {
            _time.Advance(TimeSpan.FromSeconds(1));
            _backEnd.MainThread.RunAll();
        }
    }

    /// <summary>
    /// Each check of the condition costs a second of manual time, even the one that succeeds.
    /// </summary>
    public Task Until(Func<bool> condition) =>
        _backEnd.MainThread.RunUntil(() =>
        {
            _time.Advance(TimeSpan.FromSeconds(1));
            return condition();
        });

    /// <summary>Waits without letting time pass.</summary>
    public Task UntilAsked(string path) =>
        _backEnd.MainThread.RunUntil(() => _backEnd.Server.Requests.Any(request => request.Target == path));

    /// <summary>The latest request.</summary>
    public LoopbackServer.Request Last => _backEnd.Server.Requests[^1];

    public override Task<bool> WaitForFirstCheck() => Task.FromResult(true);

    public override void StartPeriodicCheck() { }

    public override void StopPeriodicCheck() { }

    public async ValueTask DisposeAsync()
    {
        // The service goes first, while its back end and its files still exist; the folder goes
        // last because the job storage keeps its files in it.
        _service.Dispose();
        await _backEnd.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    protected override void Dispose(bool disposing) { }

    private void Begin()
    {
        var device = new DeviceInfoDefault();
        _service = new BatchedTrackService(
            new TrackServiceJson(_backEnd.Client, device, _backEnd.MainThread, Settings),
            _backEnd.Client,
            this,
            _backEnd.MainThread.GenerateHeartBeat(),
            new TrackAppLoadIdProvider(_preferences, _backEnd.Client, device, "1.2.3"),
            Settings,
            (name, settings) =>
                new FileJobStorage<TrackEvent>(
                    _backEnd.MainThread,
                    "trackCalls",
                    Path.Combine(_folder, name),
                    "TrackCalls",
                    settings,
                    new TrackJobSerializer()
                )
        );
        // Each restart subscribes the new service to the same list, so causes add up over
        // restarts.
        _service.TrackEventDropped += (_, e) => Dropped.Add(e.Cause);
    }

    private async Task Answer(HttpContext http)
    {
        // An empty queue leaves null, which means a normal answer.
        Troubles.TryDequeue(out var trouble);
        // A lost question leaves no records, while a lost answer is cut off only after they are
        // noted, so a repeated batch then appears twice in Records.
        if (trouble != "lost question")
        {
            var headers = http.Request.Headers.ToDictionary(header => header.Key, header => $"{header.Value}");
            var body = ((MemoryStream)http.Request.Body).ToArray();
            var question = new LoopbackServer.Request("", "", headers, body).Text;
            foreach (var batch in JObject.Parse(question)["batches"] ?? new JArray())
            foreach (var record in batch["records"]!.Cast<JObject>())
            {
                // Flattening loses the grouping, so each record takes its batch's id along.
                record["batch"] = batch["batchUuid"];
                _records.Enqueue(record);
            }
        }
        // Other texts are sent as the body: "busy" with status 503, the rest with 200.
        if (trouble is "lost question" or "lost answer")
            http.Abort();
        else if (trouble == null)
            await BackEnd.Answer(http, """{"batches":1,"batchResults":[]}""");
        else
            await BackEnd.Answer(http, trouble, trouble == "busy" ? 503 : 200);
    }
}
