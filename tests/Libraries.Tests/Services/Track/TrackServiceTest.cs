/*
 * Follows tracked events from the call to the back end, mostly through a Tracker that holds the
 * service, a steerable clock and connection, and a server that can be told to misbehave. Tests log
 * events, move time with Wait, and use Until to wait for what arrives in Records or Milestones;
 * Dropped collects the causes of events given up. Troubles queues faults for the server, and
 * Restart imitates a new start of the app that still finds what was not sent. The last two tests
 * leave the Tracker aside: one sends an event directly and awaits the answer, the other reads
 * stored lines.
 */
using Brisko.Core.Platform;
using Brisko.Plenk.Services.Track;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Services.Track;

public sealed class TrackServiceTest
{
    [Fact]
    public async Task Tells_what_happened_where_and_in_which_start_of_the_app()
    {
        await using var tracker = await new Tracker().Start();
        tracker.LogIn();
        // The values are chosen to break careless JSON: quotes, a line break, and half of a
        // surrogate pair, which has no valid UTF-8 form. The record must still parse, and the
        // phylum must come back unchanged.
        await tracker.Service.LogCount("flows", 3, new Taxonomy("board", "chat \"x\"\n", Family: "é\ud800"));
        await tracker.Service.LogEvent(
            new TrackEventBuilder("count.own", "1.0.0", "game").Datum("eventData", "free").Datum("score", 7).Build()
        );
        // The two records need not come in the same request, so each is awaited before Single
        // looks for it.
        await tracker.Until(() => tracker.Records.Any(record => (string?)record["eventNamespace"] == "game"));
        await tracker.Until(() => tracker.Records.Any(record => (string?)record["qtrackEvent"] == "count"));

        var count = tracker.Records.Single(record => (string?)record["qtrackEvent"] == "count");
        Assert.Equal(
            ("flows", 3, "board"),
            ((string?)count["counter"], (int)count["value"]!, (string?)count["kingdom"])
        );
        Assert.Equal(("chat \"x\"\n", "42"), ((string?)count["phylum"], (string?)count["playerId"]));
        // A part of the taxonomy that was not given is left out of the record, not sent as null.
        Assert.False(count.ContainsKey("class"));
        var own = tracker.Records.Single(record => (string?)record["eventNamespace"] == "game");
        // The name sent is the full name plus the version, count.own.1.0.0; eventName is just the
        // last part of the name, own.
        Assert.Equal(("count.own.1.0.0", "own"), ((string?)own["qtrackEvent"], (string?)own["eventName"]));
        var start = tracker.Records.Single(record => (string?)record["counter"] == "cold_app_load_id");
        Assert.Equal((string?)start["appLoadId"], (string?)count["appLoadId"]);
        // Odd is tested with != 0 because the remainder of a negative odd number is -1 in C#.
        Assert.True((long)start["value"]! % 2 != 0);
    }

    [Fact]
    public async Task What_happened_without_a_connection_arrives_after_the_next_start()
    {
        await using var tracker = await new Tracker().Start();
        await tracker.Service.LogMilestone("before the login", "");
        // A hundred seconds pass twice, once without a login and once, after it, without a
        // connection; neither may lead to a request.
        tracker.Wait(seconds: 100);
        tracker.LogIn();
        tracker.Connect(false);
        await tracker.Service.LogMilestone("offline", "");
        tracker.Wait(seconds: 100);
        Assert.Equal(0, tracker.Requests);

        // Both milestones have to outlive the restart and then arrive in the order they were
        // logged.
        tracker.Restart();
        tracker.Connect(true);
        await tracker.Until(() => tracker.Milestones.Count() == 2);
        Assert.Equal(["before the login", "offline"], tracker.Milestones);
        Assert.Empty(tracker.Dropped);
    }

    [Fact]
    public async Task Nothing_is_lost_and_repeats_can_be_told()
    {
        // A FloodTime of zero keeps the 300 milestones from being dropped by flood control, which
        // would spoil the check that nothing is lost.
        await using var tracker = await new Tracker { Settings = new() { FloodTime = TimeSpan.Zero } }.Start();
        tracker.LogIn();
        var chance = new Random(4);
        var told = new List<string>();
        // Two of the seven entries are null, so a draw brings trouble five times out of seven.
        string?[] troubles = ["lost question", "lost answer", "busy", "no json", "[]", null, null];
        for (var i = 0; i < 300; i++)
        {
            told.Add($"{i}");
            await tracker.Service.LogMilestone(told[^1], null);
            tracker.Wait(chance.Next(4));
            // A new trouble is drawn only when the queue is empty, so they do not pile up. It also
            // means that the numbers drawn from chance depend on how fast troubles are used up, in
            // spite of the fixed seed.
            if (tracker.Troubles.IsEmpty && troubles[chance.Next(troubles.Length)] is { } trouble)
                tracker.Troubles.Enqueue(trouble);
            // The connection is there in about three rounds of four, and about one round in ten
            // ends with a restart.
            tracker.Connect(chance.Next(4) > 0);
            if (chance.Next(10) == 0)
                tracker.Restart();
        }
        // With the troubles gone and the connection back, what is left can arrive. Distinct is
        // needed since a lost answer makes the service send the same milestone again.
        tracker.Troubles.Clear();
        tracker.Connect(true);
        await tracker.Until(() => tracker.Milestones.Distinct().Count() == told.Count);

        Assert.Empty(tracker.Dropped);
        // A repeat has to carry the batch and index of the first sending, so that Distinct folds
        // it away. A milestone sent again under another batch would give more than 300 triples,
        // and two milestones sharing a batch and index would make the last count smaller than 300.
        var names = tracker
            .Records.Where(record => record.ContainsKey("milestone"))
            .Select(record => ((string?)record["milestone"], (string?)record["batch"], (int)record["index"]!))
            .Distinct()
            .ToList();
        Assert.Equal(told.Count, names.Count);
        Assert.Equal(told.Count, names.DistinctBy(name => (name.Item2, name.Item3)).Count());
    }

    [Fact]
    public async Task One_player_in_a_thousand_tells_how_much_there_was()
    {
        await using var tracker = await new Tracker().Start();
        using var heartbeat = tracker.StartHeartbeat();
        // Player 41,999 is not among those who report, and 42,000, a multiple of a thousand, is.
        // The first milestone must therefore be missing from the totals below.
        tracker.LogIn(41_999);
        await tracker.Service.LogMilestone("of somebody else", null);
        tracker.Wait(seconds: 61);

        tracker.LogIn(42_000);
        await tracker.Service.LogCount("flows");
        await tracker.Service.LogCount("flows");
        await tracker.Service.LogMilestone("first", null);
        await tracker.Until(() => tracker.Records.Any(record => (string?)record["counter"] == "csharp"));
        var report = tracker.Records.First(record => (string?)record["counter"] == "csharp");
        // Two counts and one milestone make 3. The genus splits the sum by kind as number:count,
        // and the kinds with a count of 0 are filtered out before comparing.
        Assert.Equal((3, "0"), ((int)report["value"]!, (string?)report["family"]));
        Assert.Equal(["4:2", "19:1"], ((string)report["genus"]!).Split(';').Where(count => !count.EndsWith(":0")));
    }

    [Fact]
    public async Task Gives_up_what_the_back_end_never_takes()
    {
        await using var tracker = await new Tracker().Start();
        tracker.LogIn();
        // Enough for two queues.
        for (var i = 0; i < 12; i++)
            tracker.Troubles.Enqueue("busy");
        await tracker.Service.LogMilestone("unwelcome", null);
        // The test waits for the first drop and not for a certain number, then checks the cause of
        // each one so far.
        await tracker.Until(() => tracker.Dropped.Count > 0);
        Assert.All(tracker.Dropped, cause => Assert.Equal(TrackEventDroppedCause.MaxRetriesReached, cause));
    }

    [Fact]
    public async Task Tells_only_so_much_in_a_minute()
    {
        var settings = new BatchedTrackSettings { MaxCallsQueuedBeforeFlood = 30 };
        await using var tracker = await new Tracker { Settings = settings }.Start();
        for (var i = 0; i < 40; i++)
            await tracker.Service.LogMilestone($"{i}", null);
        // Of 40 milestones at most 30 fit, so at least 10 are dropped. It may be more, since the
        // tracker's own records, such as the one for the app's start, can take places too, but at
        // least one must get through.
        Assert.InRange(tracker.Dropped.Count, 10, 39);
        Assert.All(tracker.Dropped, cause => Assert.Equal(TrackEventDroppedCause.CallsQueuedMaxFloodControl, cause));

        // After more than a minute there is room again. Dropped is cleared after the wait, so the
        // last check concerns only the milestone "later".
        tracker.Wait(seconds: 61);
        tracker.Dropped.Clear();
        await tracker.Service.LogMilestone("later", null);
        Assert.Empty(tracker.Dropped);
    }

    [Fact]
    public async Task Followed_events_wait_until_the_back_end_was_asked_to_follow_them()
    {
        await using var tracker = await new Tracker { Settings = new() { EnableQtrackTrace = true } }.Start();
        tracker.LogIn();
        await tracker.Service.LogMilestone("followed", null);
        // The request to follow player 42 of app 7 must come first, and until it was made no
        // record may have been sent; the milestone then arrives with the header
        // qtrack-event-logging.
        await tracker.UntilAsked("/splunkadmintool/addToAllowplayers");
        Assert.Equal("""{"keys":[{"vrid":"42","gid":"7"}]}""", tracker.Last.Text);
        Assert.Empty(tracker.Records);
        await tracker.Until(() => tracker.Milestones.Any());
        Assert.Equal("true", tracker.Last.Headers["qtrack-event-logging"]);
    }

    /// <summary>
    /// TrackServiceJson sends the event by itself, and its task ends with the verdict of the back
    /// end. Only the exact text true means taken; "True" and an empty answer are failures although
    /// the request itself went through.
    /// </summary>
    [Theory]
    [InlineData("true", true)]
    [InlineData("True", false)]
    [InlineData("", false)]
    public async Task Who_waits_for_the_back_end_hears_whether_it_took_an_event(string answer, bool isTaken)
    {
        await using var backEnd = await BackEnd.Start(answer);
        var service = new TrackServiceJson(backEnd.LogIn().Client, new DeviceInfoDefault(), backEnd.MainThread, new());
        var result = await backEnd.Await(service.LogCount("flows", 3));
        Assert.Equal(isTaken, result.IsSuccessful);
        var request = Assert.Single(backEnd.Server.Requests);
        var sent = JObject.Parse(request.Text);
        Assert.Equal(
            ("/track/logCount", "flows", 3, "42"),
            (request.Target, (string?)sent["counter"], (int)sent["value"]!, (string?)sent["playerId"])
        );
    }

    /// <summary>
    /// The second value holds an event name and a version. In v1 the name stands there and the data
    /// wraps the members in trackCall; without a version the data is the bare members; in v2 the
    /// name part is empty and the name is in the data. Members are stored without their braces.
    /// Cut-off members, an empty name, a list, an unknown v3 or a third part give null, so a
    /// damaged line is skipped and does not throw.
    /// </summary>
    [Theory]
    [InlineData("""{"trackCall":"\"counter\":\"a\"","tag":1}""", "count|v1", "count counter a")]
    [InlineData("\"counter\":\"a\"", "count", "count counter a")]
    [InlineData("""{"eventName":"e","trackEvent":"\"n\":1"}""", "|v2", "e n 1")]
    [InlineData("""{"eventName":"e","trackEvent":"\"n\":"}""", "|v2", null)]
    [InlineData("""{"eventName":"","trackEvent":""}""", "|v2", null)]
    [InlineData("[1]", "|v2", null)]
    [InlineData("{}", "|v3", null)]
    [InlineData("{}", "a|v1|b", null)]
    public void Reads_lines_of_other_versions_and_no_damaged_ones(string data, string additional, string? read)
    {
        var found = new TrackJobSerializer().Deserialize(data, additional);
        Assert.Equal(
            read,
            found == null
                ? null
                : $"{found.EventName} {string.Join(' ', found.Data.Select(one => $"{one.Key} {one.Value}"))}"
        );
    }
}
