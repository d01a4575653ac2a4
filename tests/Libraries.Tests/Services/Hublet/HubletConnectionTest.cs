namespace Lexaloo.Tests.Services;

/// <summary>What happens to a phone's connection.</summary>
public sealed class HubletConnectionTest : IDisposable
{
    private readonly HubletFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_line_cut_during_the_login_is_made_again_with_growing_patience()
    {
        game.Login();
        game.Accept().Dispose();
        game.WaitForEnds(1);

        // The first time at once, then after 5 s, then after 10 s, although each connection came about.
        game.Accept().Dispose();
        game.WaitForEnds(2);
        game.Wait(seconds: 4.9);
        Assert.Null(game.Server.NextPeer());
        game.Wait(seconds: 0.1);
        game.Accept().Dispose();
        game.WaitForEnds(3);
        game.Wait(seconds: 9.9);
        Assert.Null(game.Server.NextPeer());
        game.Wait(seconds: 0.1);

        Assert.StartsWith("5 session ", game.Hear(game.Accept()));
    }

    [Fact]
    public void The_rest_of_a_cut_line_never_stands_before_the_next_connections_first()
    {
        var heard = new List<string>();
        game.Client.RawMessageReceived += heard.Add;
        var peer = game.Establish();

        peer.Send("pong\nipub type:chat msg:hal");
        game.Main.RunUntil(() => heard.Contains("pong"));
        peer.Dispose();
        game.WaitForEnds(1);
        game.Confirm(game.Accept());

        string session = "session gid:7 uid:42 prior_sessions_closed:0";
        Assert.Equal([session, "pong", session], heard);
    }

    [Fact]
    public void A_line_without_end_is_cut_off_and_the_next_one_heard()
    {
        var heard = new List<int>();
        game.Client.RawMessageReceived += line => heard.Add(line.Length);
        var peer = game.Establish();
        heard.Clear();

        var endless = new byte[256 * 1024];
        endless.AsSpan().Fill((byte)'a');
        for (var piece = 0; piece < 5; piece++)
            peer.SendWhole(endless, game.Main.RunFrame);
        peer.Send("\npong\n");
        game.Main.RunUntil(() => heard.Count > 0);

        Assert.Equal(["pong".Length], heard);
    }

    [Fact]
    public void A_silent_server_is_asked_for_a_sign_of_life_and_left_when_none_comes()
    {
        var peer = game.Establish();

        game.Wait(seconds: 9.9);
        Assert.Null(peer.NextLine());
        game.Wait(seconds: 0.1);
        Assert.Equal("5 ping", game.Hear(peer));
        game.Wait(seconds: 10);
        Assert.Equal("5 ping", game.Hear(peer));
        game.Wait(seconds: 9.9);
        Assert.True(game.Client.IsAuthenticated());
        game.Wait(seconds: 0.1);

        game.Main.RunUntil(peer.IsLeft);
        game.Confirm(game.Accept());
    }

    [Fact]
    public void A_server_that_answers_keeps_its_client()
    {
        var pongs = 0;
        game.Client.RawMessageReceived += line => pongs += line == "pong" ? 1 : 0;
        var peer = game.Establish();

        for (var ping = 1; ping <= 20; ping++)
        {
            game.Wait(seconds: 10);
            Assert.Equal("5 ping", game.Hear(peer));
            peer.Send("pong\n");
            game.Main.RunUntil(() => pongs == ping);
        }

        Assert.Equal(["Connecting", "Connected", "session of 42"], game.Happened);
    }

    [Fact]
    public void The_session_comes_back_with_the_network()
    {
        game.Establish();

        game.Server.Stop();
        for (var minute = 0; minute < 5; minute++)
        {
            game.WaitForEnds(2 + minute);
            game.Wait(seconds: 60);
        }
        game.WaitForEnds(7);
        _ = game.Happened;
        game.Server.Restart();
        game.Wait(seconds: 60);

        game.Confirm(game.Accept());
        Assert.Equal(["Connecting", "Connected", "session of 42"], game.Happened);
    }

    [Fact]
    public void Whoever_logs_out_without_a_network_stays_logged_out()
    {
        game.Server.Stop();
        game.Login();
        game.WaitForEnds(2);

        game.Client.Disconnect();
        _ = game.Happened;
        game.Server.Restart();
        game.Wait(seconds: 3600);

        Assert.Empty(game.Happened);
    }

    [Fact]
    public void A_device_whose_clock_is_set_back_still_reconnects()
    {
        game.Server.Stop();
        game.Login();
        game.WaitForEnds(2);

        game.Server.Restart();
        game.Time.Advance(TimeSpan.FromHours(-1));
        game.Main.RunFrame();
        game.Wait(seconds: 5);

        game.Accept();
    }

    [Fact]
    public void A_client_with_a_limit_gives_up()
    {
        using var limited = new HubletFixture(settings => settings.MaxReconnectionAttempts = 3);
        limited.Server.Stop();
        limited.Login();

        for (var attempt = 1; attempt <= 4; attempt++)
        {
            limited.WaitForEnds(attempt);
            limited.Wait(seconds: 60);
        }
        _ = limited.Happened;
        limited.Server.Restart();
        limited.Wait(seconds: 3600);
        Assert.Empty(limited.Happened);

        Assert.True(limited.Login());
        limited.Accept();
    }

    [Fact]
    public void A_player_who_is_told_that_the_network_is_back_need_not_wait()
    {
        game.Server.Stop();
        game.Login();
        game.WaitForEnds(2);
        game.Server.Restart();

        Assert.True(game.Client.Reconnect());

        game.Accept();
        Assert.False(game.Client.Reconnect());
    }
}
