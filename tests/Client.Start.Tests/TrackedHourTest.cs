using System.Collections.Concurrent;
using System.Diagnostics.Tracing;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Tests.Services;
using Lexaloo.Wire;
using Lightbox;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Plays on a bad line in a game that is killed again and again, and compares what it told with what arrived.</summary>
public sealed partial class TrackedHourTest : IDisposable
{
    private const string Email = "ann@example.com";
    private const string Message = "Grandma hides her key under the third flower pot";

    private static readonly string[] Places =
    [
        "DiscoverCard_02/Play",
        "CreateGameDialog/Play",
        "GameCell/Play",
        "Tools/Play",
        "Header/Opponent/Avatar",
        "StoreHomeTab",
        "FriendsHomeTab",
        "Bar/Profile",
        "GamesHomeTab",
    ];

    private readonly TestGame _game = new(TestContent.Backend);
    private readonly BadLine _line;
    private readonly ManualTime _time = new();
    private readonly Connections _connections = new();
    private readonly ConcurrentDictionary<(string Batch, int Index), string> _arrived = [];
    private readonly ConcurrentQueue<string> _differing = [];
    private readonly ConcurrentQueue<string> _texts = [];
    private readonly List<Told> _told = [];
    private readonly HashSet<(string, int)> _dropped = [];
    private readonly HashSet<string> _secrets = [Email, Message];
    private BatchedTrackService? _watched;
    private int _lives;

    public TrackedHourTest() =>
        _line = Task.Run(() => BadLine.Start(() => _game.Backend.Address, seed: 7)).GetAwaiter().GetResult();

    public void Dispose()
    {
        _game.Dispose();
        Task.Run(async () => await _line.DisposeAsync()).GetAwaiter().GetResult();
        _connections.Dispose();
    }

    [Theory]
    [InlineData(2)]
    [InlineData(100, Explicit = true)]
    public void All_that_was_told_in_an_hour_of_cuts_and_kills_arrives(int faults)
    {
        (_line.Badness, _line.Arrived) = (0, Take);
        // Its clock runs ahead of the screen, so that a second on the way would be many.
        SlowLine.Seed = null;
        _game.Address = _line.Address;
        TimeUtil.Clock = _time;
        // One player in a thousand tells how much he told.
        _game.Backend.Do(call => call.Data.Run($"update sqlite_sequence set seq = 1999 where name = 'accounts'"));
        _game.Open();
        LogIn();

        var chance = new Random(faults);
        for (var fault = 0; fault < faults; fault++)
        {
            for (var seconds = chance.Next(72); seconds > 0; seconds--)
                Play(chance);
            if (chance.Next(2) == 0)
            {
                _line.Badness = 1 - _line.Badness;
                continue;
            }
            // What it says at its end is never heard.
            _lives++;
            _game.Kill(IsWritten);
            _game.Open();
            for (var seconds = chance.Next(10); seconds > 0; seconds--)
                Pass();
            _line.Badness = 0;
            Until(() => _game.Stage.Has("GamesHomeTab"));
        }
        _line.Badness = 0;
        var all = _told.ToList();
        Until(() => all.TrueForAll(HasArrived));

        Assert.Empty(_differing);
        CheckBatches(all);
        CheckCounts();
        Assert.All(_connections.Addresses, static address => Assert.Contains("127,0,0,1", address));
        Assert.NotEmpty(_connections.Addresses);
        foreach (var text in _texts)
            Assert.DoesNotContain(_secrets, secret => text.Contains(secret, StringComparison.OrdinalIgnoreCase));
    }

    private void Take(LoopbackServer.Request request)
    {
        if (Telling().IsMatch(request.Target))
            _texts.Enqueue(request.Text);
        if (request.Target != "track/events")
            return;
        foreach (var batch in JObject.Parse(request.Text)["batches"]!)
        foreach (var record in batch["records"]!)
        {
            var id = ((string)batch["batchUuid"]!, (int)record["index"]!);
            var told = $"{record["qtrackEvent"] ?? record["eventName"]} {record["clientDeviceTs"]}";
            if (_arrived.GetOrAdd(id, told) != told)
                _differing.Enqueue(told);
        }
    }

    private bool HasArrived(Told one) => _arrived.ContainsKey(one.Id) || _dropped.Contains(one.Id);

    /// <summary>Whether nothing of what was told is only in the memory.</summary>
    private bool IsWritten(string folder)
    {
        var written = Directory
            .EnumerateFiles(folder, "TrackCalls*", SearchOption.AllDirectories)
            .SelectMany(static file => Written().Matches(File.ReadAllText(file)))
            .Select(static line =>
                (line.Groups[1].Value, int.Parse(line.Groups[2].ValueSpan, CultureInfo.InvariantCulture))
            )
            .ToHashSet();
        return _told.TrueForAll(one => HasArrived(one) || written.Contains(one.Id));
    }

    /// <summary>Also of what was told before anybody could hear it, nothing is missing.</summary>
    private void CheckBatches(List<Told> all)
    {
        foreach (var batch in all.GroupBy(static one => one.Id.Batch, static one => one.Id.Index))
            for (var index = batch.Max(); index >= 0; index--)
                Assert.True(_arrived.ContainsKey((batch.Key, index)) || _dropped.Contains((batch.Key, index)));
    }

    /// <summary>Each report says how many there were since the one before.</summary>
    private void CheckCounts()
    {
        foreach (var life in _told.GroupBy(static one => one.Life))
        {
            Dictionary<string, int>? counts = null;
            foreach (var (_, _, told) in life)
            {
                if (told.CallTag == TrackCallTag.HeartbeatStat)
                {
                    if (counts is not null)
                        Assert.Equal((long)counts.Values.Sum(), told.Data["value"]);
                    counts = [];
                }
                if (told.CallTag is not null && counts is not null)
                    counts[told.EventName] = counts.GetValueOrDefault(told.EventName) + 1;
            }
        }
    }

    private void LogIn()
    {
        Tap("Sheet/Email");
        Tap("Address");
        _game.Stage.Type(Email);
        _game.Stage.Tap("Submit/Button");
        Tap("Code", then: false);
        _game.Stage.Type(Code().Match(_game.Letters[^1].Text).Value);
        Until(() => _game.Stage.Has("GamesHomeTab"));
    }

    private void Tap(string name, bool then = true)
    {
        Until(() => _game.Stage.Has(name));
        _game.Stage.Run(0.5f);
        if (then)
            _game.Stage.Tap(name);
    }

    /// <summary>Does something that is possible just then, or nothing.</summary>
    private void Play(Random chance)
    {
        Pass();
        if (ModelRoot.Instance is not { } root)
            return;
        if (root.LoginManager.IrvoToken is { Length: > 0 } token)
            _secrets.Add(token);
        var place = Places[chance.Next(Places.Length)];
        if (chance.Next(5) == 0)
            _game.Back();
        else if (_game.Stage.Has(place))
            Touch(StageTouch.CenterOf(_game.Stage.Find(place)));
        if (root.GameboardManager.GameboardState is { Interactable.Value: true, Simulation.IsLocalPlayersTurn: true })
            BoardPlay.LayWord();
        if (root.UserManager.CurrentUser is { } self && chance.Next(10) == 0)
            root.ConversationManager.SendNewMessage(
                ConversationUtils.GetConversationId(self.BriskoAccountId, new Pid(2_000_001)),
                Message,
                MessageType.Plaintext
            );
    }

    /// <summary>Whatever lies there.</summary>
    private void Touch(Vector2 point)
    {
        foreach (var action in new[] { PointerAction.Press, PointerAction.Release })
        {
            _game.Stage.Stage.Pointers.Add(new(action, point));
            _game.Stage.Frame();
        }
    }

    private void Until(Func<bool> condition) =>
        _game.Until(() =>
        {
            Watch();
            if (!_game.IsBusy)
                _time.Advance(TimeSpan.FromSeconds(0.1));
            return condition();
        });

    private void Pass()
    {
        _time.Advance(TimeSpan.FromSeconds(1));
        _game.Stage.Frame(20);
        Watch();
    }

    private void Watch()
    {
        var service = ModelRoot.Instance?.Plenk.Get<BatchedTrackService>();
        if (service is null || service == _watched)
            return;
        _watched = service;
        var life = ++_lives;
        service.EventLogged += told =>
        {
            if (life == _lives)
                _told.Add(new(life, (told.BatchUuid, told.BatchIndex), told));
        };
        service.TrackEventDropped += (_, e) => _dropped.Add((e.DroppedEvent.BatchUuid, e.DroppedEvent.BatchIndex));
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();

    [GeneratedRegex("""bUuid":"([^"]+)","bIndex":(\d+)""")]
    private static partial Regex Written();

    [GeneratedRegex("^track/|^log/|metricfire")]
    private static partial Regex Telling();

    private sealed record Told(int Life, (string Batch, int Index) Id, TrackEvent Event);

    /// <summary>Hears of every connection that the program begins.</summary>
    private sealed class Connections : EventListener
    {
        public ConcurrentDictionary<string, byte> All { get; } = [];

        public IEnumerable<string> Addresses => All.Keys;

        protected override void OnEventSourceCreated(EventSource eventSource)
        {
            if (eventSource.Name == "System.Net.Sockets")
                EnableEvents(eventSource, EventLevel.Informational);
        }

        protected override void OnEventWritten(EventWrittenEventArgs eventData)
        {
            if (eventData.EventName == "ConnectStart")
                All.TryAdd($"{eventData.Payload![0]}", 0);
        }
    }
}
