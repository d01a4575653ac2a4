/*
 * Talks to the backend's real-time connection as clients do, one text line at a time: logging in,
 * seeing friends come and go, typing notices and news of games. An Ear stands for one connected
 * device; Say writes a line and Hear returns the next one, or null once the other side has closed.
 * Silence can't be heard directly, so tests send "5 ping": if the next line is "pong", nothing
 * else was sent before it. Ann and Ben play in this order on a fresh backend and so become players
 * 1100 and 1101, seen on the line as 2000100 and 2000101.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Connections;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class LineTest : IAsyncLifetime
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public LineTest()
    {
        _ann = new Phone(_backend);
        _ben = new Phone(_backend);
    }

    public async ValueTask InitializeAsync()
    {
        // Ann has to play first, and each has to finish before the next, because the tests have
        // the resulting ids written into their lines.
        await _ann.Play();
        await _ben.Play();
    }

    /// <summary>
    /// A null answer means that the connection closes without a word. A login with an unknown token
    /// is told its error first and closed after that.
    /// </summary>
    [Theory]
    [InlineData("GET / HTTP/1.1", null)]
    [InlineData("5 friendlist add:1", null)]
    [InlineData("5 session access_token:nat|47|7|stolen cid:3", "\"errorCode\":1100")]
    public async Task Who_has_no_session_is_sent_away(string first, string? answer)
    {
        using var ear = new Ear(_backend);
        ear.Say(first);
        if (answer != null)
            Assert.Contains(answer, await ear.Hear());
        Assert.Null(await ear.Hear());
    }

    [Fact]
    public async Task A_line_without_end_ends_the_connection()
    {
        using var ear = new Ear(_backend);
        await ear.LogIn(_ann);
        ear.Say("5 ping");
        Assert.Equal("pong", await ear.Hear());
        // With its head this line has 70,023 letters. The test below sends one of 60,017 that is
        // still accepted, so the limit lies between the two.
        ear.Say($"5 ochat to:2000100 msg:{new string('a', 70_000)}");
        Assert.Null(await ear.Hear());
    }

    /// <summary>Everybody else waits while the back end looks at them.</summary>
    [Fact]
    public async Task A_line_full_of_friends_is_read_only_as_far_as_clients_fill_it()
    {
        using var ear = new Ear(_backend);
        await ear.LogIn(_ann);
        const int Partner = 2_000_001;
        ear.Say($"5 friendlist add:{string.Concat(Enumerable.Repeat($"{Partner},x,", 6000))}");
        Assert.Equal($"pres uid:{Partner} online:1", await ear.Hear());
        // Partner stands one place beyond MostFriends and must not be looked at. The pong as the
        // next line shows this, and also that the 6000 repetitions above were answered once.
        ear.Say($"5 friendlist add:{string.Join(',', Enumerable.Range(1, FriendLine.MostFriends))},{Partner}");
        ear.Say("5 ping");
        Assert.Equal("pong", await ear.Hear());
    }

    [Fact]
    public void Who_takes_nothing_is_cut_off_before_much_waits_for_him()
    {
        var connection = new SilentConnection();
        var line = new Line(connection);
        var sent = 0;
        // The bound of 1000 turns a line that is never cut off into a failed check instead of an
        // endless loop. The send that causes the cut is counted too, so the accepted range is
        // 600,000 to 6,000,000 letters.
        for (; sent < 1000 && !connection.IsCut; sent++)
            line.Send(new string('a', 60_000));
        Assert.InRange(sent, 10, 100);
    }

    [Fact]
    public async Task Friends_see_each_other_come_and_go_and_type()
    {
        using var anns = new Ear(_backend);
        Assert.Equal("session gid:7 uid:2000100 prior_sessions_closed:0", await anns.LogIn(_ann));
        anns.Say("5 friendlist add:2000101,2000000");
        anns.Say("5 ping");
        // Ben isn't connected yet, so asking for him brings no answer; his arrival is told later,
        // on its own.
        Assert.Equal("pong", await anns.Hear());
        using (var bens = new Ear(_backend))
        {
            await bens.LogIn(_ben);
            Assert.Equal("pres uid:2000101 online:1", await anns.Hear());
            // This message is too long to be passed on, but it doesn't end Ben's connection: the
            // next line Ann hears is the short one.
            bens.Say($"5 ochat to:2000100 msg:{new string('a', 10_000)}");
            bens.Say("5 ochat to:2000100 msg:{\"type\":\"user_is_typing\"}");
            Assert.Equal("ichat  2000101 2000100 {\"type\":\"user_is_typing\"}", await anns.Hear());
        }
        Assert.Equal("pres uid:2000101 online:0", await anns.Hear());
    }

    /// <summary>He would know when she has done it.</summary>
    [Fact]
    public async Task Who_is_blocked_hears_of_her_once_more_when_she_goes()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_ben);
        bens.Say("5 friendlist add:2000100");
        bens.Say("5 ping");
        Assert.Equal("pong", await bens.Hear());
        using (var anns = new Ear(_backend))
        {
            await anns.LogIn(_ann);
            Assert.Equal("pres uid:2000100 online:1", await bens.Hear());
            var him = new { hqx_users = new[] { new { hqx_id = 1101 } } };
            Assert.Equal(200, (await _ann.Ask(WebMethod.Post, "networkaccount/block", him)).Status);
            // Ben must notice nothing at the moment of the block. He still hears that she goes,
            // since otherwise she would stay online for him, and after that her next login isn't
            // told to him.
            bens.Say("5 ping");
            Assert.Equal("pong", await bens.Hear());
        }
        Assert.Equal("pres uid:2000100 online:0", await bens.Hear());
        using var again = new Ear(_backend);
        await again.LogIn(_ann);
        bens.Say("5 ping");
        Assert.Equal("pong", await bens.Hear());
    }

    /// <summary>Or his friends would see him there for ever.</summary>
    [Fact]
    public async Task Who_says_what_fails_has_gone()
    {
        using var log = new RecordedLog();
        // A separate backend is needed for the additional command. Its players get the same ids as
        // usual, as they play in the same order.
        using var backend = LocalBackend.Start(
            new BackendOptions { Content = TestContent.Backend, MakeFeatures = () => [.. Features.Make(), new Trap()] }
        );
        using var ann = new Phone(backend);
        using var ben = new Phone(backend);
        await ann.Play();
        await ben.Play();
        using var anns = new Ear(backend);
        await anns.LogIn(ann);
        using var bens = new Ear(backend);
        await bens.LogIn(ben);
        anns.Say("5 friendlist add:2000101");
        Assert.Equal("pres uid:2000101 online:1", await anns.Hear());
        // The handler throws, and the backend has to treat that like a closed connection and tell
        // Ben's friends.
        bens.Say("5 trap");
        var told = await anns.Hear();
        // That he has come may be told once more, if she asked in the same moment.
        if (told == "pres uid:2000101 online:1")
            told = await anns.Hear();
        Assert.Equal("pres uid:2000101 online:0", told);
    }

    [Fact]
    public async Task A_new_game_and_its_move_reach_the_other_and_all_devices_but_the_one_that_made_them()
    {
        using var anns = new Ear(_backend);
        using var annsTablet = new Ear(_backend);
        using var bens = new Ear(_backend);
        await anns.LogIn(_ann);
        // Logging in by player id creates another install with its own token, so the backend sees
        // a second device of Ann. Her first one shares the token with the phone that makes the
        // game.
        await annsTablet.LogIn(new HqxId(1100));
        await bens.LogIn(_ben);
        var request = new { opponent_id = 1101 };
        var (_, game) = await _ann.Ask(Brisko.Core.Net.WebMethod.Post, "hqx/games", request);
        Assert.Contains("\"event\":\"gameAdd\"", await bens.Hear());
        var seat = new Seat(_ann, new(1100));
        await seat.Send(await seat.Think((long)game.id));
        var pushed = (await bens.Hear())!.Split(" msg:");
        Assert.Equal("ipub type:hqx|lxo-game-message", pushed[0]);
        dynamic message = JObject.Parse(pushed[1]);
        Assert.Equal(("moveAdd", 0), ((string)message.@event, (int)message.data.move.move_index));
        Assert.Contains("\"event\":\"gameAdd\"", await HearOfGame(annsTablet));
        Assert.Contains("\"event\":\"moveAdd\"", await HearOfGame(annsTablet));
        anns.Say("5 ping");
        // Until then she may hear what the word has brought her.
        var line = await anns.Hear();
        // The loop ends at the pong or at a closed connection; the check after it tells the two
        // apart.
        for (; line is not null and not "pong"; line = await anns.Hear())
            Assert.DoesNotContain("lxo-game-message", line);
        Assert.Equal("pong", line);
    }

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    /// <summary>Among all that the word has brought her.</summary>
    private static async Task<string> HearOfGame(Ear ear)
    {
        string line;
        // If the connection closes, line is null and the test fails with an exception here rather
        // than waiting on.
        do line = (await ear.Hear())!;
        while (!line.Contains("lxo-game-message"));
        return line;
    }

    /// <summary>
    /// Nobody reads from this connection, so what is sent piles up. Abort just sets the flag that
    /// the sending loop looks at.
    /// </summary>
    private sealed class SilentConnection : DefaultConnectionContext
    {
        public bool IsCut { get; private set; }

        public override void Abort(ConnectionAbortedException abortReason) => IsCut = true;
    }

    private sealed class Trap : IBackendFeature
    {
        public void Map(Routes routes) =>
            routes.Line("trap", static (_, _, _) => throw new InvalidOperationException());
    }
}
