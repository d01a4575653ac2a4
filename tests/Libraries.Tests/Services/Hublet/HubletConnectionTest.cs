/*
 * Checks when the client reconnects, when it gives up and how it cuts the byte stream into lines.
 * Each test drives a HubletFixture: the client's main thread runs only inside the fixture's calls,
 * and its clock moves only when the test turns it. The server's sockets are real, so tests wait
 * for an event with RunUntil or WaitForEnds before they turn the clock on. Most delays are tested
 * from both sides, with nothing happening 0.1 s before and the attempt following right after.
 */
namespace Lexaloo.Tests.Services;

/// <summary>What happens to a phone's connection.</summary>
public sealed class HubletConnectionTest : IDisposable
{
    private readonly HubletFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_line_cut_during_the_login_is_made_again_with_growing_patience()
    {
        _game.Login();
        _game.Accept().Dispose();
        _game.WaitForEnds(1);

        // The first time at once, then after 5 s, then after 10 s, although each connection came about.
        _game.Accept().Dispose();
        _game.WaitForEnds(2);
        _game.Wait(seconds: 4.9);
        Assert.Null(_game.Server.NextPeer());
        _game.Wait(seconds: 0.1);
        _game.Accept().Dispose();
        _game.WaitForEnds(3);
        _game.Wait(seconds: 9.9);
        Assert.Null(_game.Server.NextPeer());
        _game.Wait(seconds: 0.1);

        // The client logs in by itself on the fourth connection, although the test called Login
        // only once.
        Assert.StartsWith("5 session ", _game.Hear(_game.Accept()));
    }

    [Fact]
    public void The_rest_of_a_cut_line_never_stands_before_the_next_connections_first()
    {
        var heard = new List<string>();
        _game.Client.RawMessageReceived += heard.Add;
        var peer = _game.Establish();

        // Both pieces go out together and the second has no line break. Hearing "pong" thus tells
        // that this data has reached the client before the line is cut.
        peer.Send("pong\nipub type:chat msg:hal");
        _game.Main.RunUntil(() => heard.Contains("pong"));
        peer.Dispose();
        _game.WaitForEnds(1);
        _game.Confirm(_game.Accept());

        string session = "session gid:7 uid:42 prior_sessions_closed:0";
        // The list must match exactly: the unfinished message is neither told by itself nor glued
        // to the front of the second session line.
        Assert.Equal([session, "pong", session], heard);
    }

    [Fact]
    public void A_line_without_end_is_cut_off_and_the_next_one_heard()
    {
        var heard = new List<int>();
        _game.Client.RawMessageReceived += line => heard.Add(line.Length);
        var peer = _game.Establish();
        // Forgets the session line, so that only what follows is counted.
        heard.Clear();

        var endless = new byte[256 * 1024];
        endless.AsSpan().Fill((byte)'a');
        // Five pieces of 256 KiB make 1,280 KiB without a line break. RunFrame is passed along to
        // keep the client running during the sending.
        for (var piece = 0; piece < 5; piece++)
            peer.SendWhole(endless, _game.Main.RunFrame);
        peer.Send("\npong\n");
        _game.Main.RunUntil(() => heard.Count > 0);

        // The overlong line is told neither whole nor in part; the first thing heard is the 4
        // characters of "pong".
        Assert.Equal(["pong".Length], heard);
    }

    [Fact]
    public void A_silent_server_is_asked_for_a_sign_of_life_and_left_when_none_comes()
    {
        var peer = _game.Establish();

        // Unanswered pings go out after 10 and 20 s of silence. At 29.9 s the session still
        // stands, and at 30 s the client leaves.
        _game.Wait(seconds: 9.9);
        Assert.Null(peer.NextLine());
        _game.Wait(seconds: 0.1);
        Assert.Equal("5 ping", _game.Hear(peer));
        _game.Wait(seconds: 10);
        Assert.Equal("5 ping", _game.Hear(peer));
        _game.Wait(seconds: 9.9);
        Assert.True(_game.Client.IsAuthenticated());
        _game.Wait(seconds: 0.1);

        _game.Main.RunUntil(peer.IsLeft);
        // The clock isn't turned here, because the first new attempt comes at once.
        _game.Confirm(_game.Accept());
    }

    [Fact]
    public void A_server_that_answers_keeps_its_client()
    {
        var pongs = 0;
        _game.Client.RawMessageReceived += line => pongs += line == "pong" ? 1 : 0;
        var peer = _game.Establish();

        // 20 rounds of 10 s go far beyond the 30 s after which a silent server is left. Each pong
        // must have been heard before the clock moves on, or it might come too late for the
        // client.
        for (var ping = 1; ping <= 20; ping++)
        {
            _game.Wait(seconds: 10);
            Assert.Equal("5 ping", _game.Hear(peer));
            peer.Send("pong\n");
            _game.Main.RunUntil(() => pongs == ping);
        }

        Assert.Equal(["Connecting", "Connected", "session of 42"], _game.Happened);
    }

    [Fact]
    public void The_session_comes_back_with_the_network()
    {
        _game.Establish();

        _game.Server.Stop();
        for (var minute = 0; minute < 5; minute++)
        {
            // The lost session is the first end and the immediate attempt that fails is the
            // second. After that each minute must bring one more, up to the seventh, so no delay
            // may grow beyond 60 s.
            _game.WaitForEnds(2 + minute);
            _game.Wait(seconds: 60);
        }
        _game.WaitForEnds(7);
        // Reading the property empties it, which leaves only the events after the restart for the
        // comparison.
        _ = _game.Happened;
        _game.Server.Restart();
        _game.Wait(seconds: 60);

        _game.Confirm(_game.Accept());
        Assert.Equal(["Connecting", "Connected", "session of 42"], _game.Happened);
    }

    [Fact]
    public void Whoever_logs_out_without_a_network_stays_logged_out()
    {
        _game.Server.Stop();
        _game.Login();
        // The second end means that the immediate retry has failed too, so the client is now
        // waiting for its next attempt, which the logout has to cancel.
        _game.WaitForEnds(2);

        _game.Client.Disconnect();
        _ = _game.Happened;
        _game.Server.Restart();
        _game.Wait(seconds: 3600);

        Assert.Empty(_game.Happened);
    }

    [Fact]
    public void A_device_whose_clock_is_set_back_still_reconnects()
    {
        _game.Server.Stop();
        _game.Login();
        _game.WaitForEnds(2);

        _game.Server.Restart();
        _game.Time.Advance(TimeSpan.FromHours(-1));
        // This frame lets the client notice the earlier time. The 5 s of its delay must then count
        // from there, or it would wait for over an hour.
        _game.Main.RunFrame();
        _game.Wait(seconds: 5);

        _game.Accept();
    }

    [Fact]
    public void A_client_with_a_limit_gives_up()
    {
        using var limited = new HubletFixture(settings => settings.MaxReconnectionAttempts = 3);
        limited.Server.Stop();
        limited.Login();

        // The first attempt and the 3 permitted retries make 4 ends. The last wait gives a fifth
        // attempt its chance before the hour of silence is checked.
        for (var attempt = 1; attempt <= 4; attempt++)
        {
            limited.WaitForEnds(attempt);
            limited.Wait(seconds: 60);
        }
        _ = limited.Happened;
        limited.Server.Restart();
        limited.Wait(seconds: 3600);
        Assert.Empty(limited.Happened);

        // Having given up isn't final: a new login connects again.
        Assert.True(limited.Login());
        limited.Accept();
    }

    [Fact]
    public void A_player_who_is_told_that_the_network_is_back_need_not_wait()
    {
        _game.Server.Stop();
        _game.Login();
        _game.WaitForEnds(2);
        _game.Server.Restart();

        // The 5 s of the delay haven't passed and the clock isn't turned, so the connection below
        // comes from this call alone. Once connected, the same call has nothing to do and returns
        // false.
        Assert.True(_game.Client.Reconnect());

        _game.Accept();
        Assert.False(_game.Client.Reconnect());
    }
}
